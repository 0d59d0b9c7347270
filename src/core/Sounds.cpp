/*
 * Looks up sound files in tables that are read once, at construction.
 */
#include "core/Sounds.h"

#include "base/Log.h"
#include "files/Files.h"

namespace shanhe {

Sounds::Sounds(const ink::Files& files) : tables_(ink::parseJsonOr(files.read("sounds.json").value_or(""))) {
    if (!tables_.isMap()) ink::log::error("sounds.json is missing or damaged; the game stays silent");
}

std::string Sounds::file(std::string_view table, std::string_view key) const {
    const ink::Value& name = tables_[ink::Value::Key(table)][ink::Value::Key(key)];
    // Without usable tables the constructor has already logged the error, so single keys stay
    // quiet.
    if (name.isNil() && tables_.isMap()) ink::log::warning("no sound ", key, " in ", table);
    return name.str().empty() ? std::string() : name.str() + ".ogg";
}

std::string Sounds::enterVoice(int cardId) const {
    // The table only tells whether the card speaks; the file's name comes from the id.
    return tables_["GAME_SFX_Enter"].has(cardId) ? ink::join("card", cardId, ".ogg") : std::string();
}

}  // namespace shanhe
