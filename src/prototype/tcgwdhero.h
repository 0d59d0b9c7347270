#pragma once

#include "prototype/tcgwdcard.h"

namespace shanhe {

/// A lord who does nothing but enter, by the chair that he sits in.
class tcgwdhero : public tcgwdcard {
 public:
    using tcgwdcard::tcgwdcard;

 protected:
    void play(const ink::Value& record) override;
};

}  // namespace shanhe
