#pragma once

#include <string>

#include "nodes/EditBox.h"

namespace shanhe {

/// A field for a line of text in the army group's colours.
class GuildField : public ink::Fluent<GuildField, ink::EditBox> {
 public:
    GuildField(ink::Engine& engine, float width, const std::string& placeholder = {});
};

}  // namespace shanhe
