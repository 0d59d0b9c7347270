/*
 * Sets the looks and length limit of a text field once, when it is built.
 */
#include "ui/EditField.h"

#include "core/Texts.h"

namespace shanhe {

EditField::EditField(ink::Engine& engine, const std::string& placeholder)
    : Fluent(engine, ink::Size{440, 64}, "DL-heidi.png") {
    constexpr int kLongest = 36;
    focusPicture("DL-heidi_on.png");
    // The parameter hides the method's name.
    this->placeholder(placeholder).font(Texts::kFont).fontSize(20).padded(30).limit(kLongest);
}

}  // namespace shanhe
