/*
 * Sets up an edit box 50 high with the group's field picture, a pale placeholder and the shared
 * font.
 */
#include "guild/GuildField.h"

#include "core/Texts.h"

namespace shanhe {

GuildField::GuildField(ink::Engine& engine, float width, const std::string& placeholder)
    : Fluent(engine, ink::Size{width, 50}, "banner_field.png") {
    // `this->` is needed because the parameter hides the method of the same name.
    this->placeholder(placeholder, {150, 168, 204}).font(Texts::kFont).fontSize(20).padded(16);
}

}  // namespace shanhe
