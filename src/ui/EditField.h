#pragma once

#include <string>

#include "nodes/EditBox.h"

namespace shanhe {

/// The game's field for a line of text, on its dark plate.
class EditField : public ink::Fluent<EditField, ink::EditBox> {
 public:
    EditField(ink::Engine& engine, const std::string& placeholder);
};

}  // namespace shanhe
