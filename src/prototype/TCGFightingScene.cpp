/*
 * Builds the battle layer from a room's first message and feeds it the following ones in order,
 * either from a recorded file or from a single message in the parameters.
 */
#include "prototype/TCGFightingScene.h"

#include <stdexcept>

#include "channels/ChannelServices.h"
#include "core/Config.h"
#include "core/Game.h"
#include "files/Files.h"

namespace shanhe {

using ink::Value;

namespace {

Value recordedBattle(const Config& config) {
    const std::string file = config.text("battle", PROTOTYPE_BATTLE);
    Value messages = ink::parseJsonOr(ink::contentOf(file).value_or(""));
    // Both a missing file and one that is no battle fail here, before a layer is built from them.
    if (!messages[1]["name"].str().ends_with("#initok")) throw std::runtime_error("no battle in " + file);
    return messages;
}

}  // namespace

TCGFightingScene::TCGFightingScene(Game& game, const Value& params) : Scene(game, "TCGFightingScene") {
    const Value messages = params.has("initcmd") ? Value::list({params["initcmd"]}) : recordedBattle(game.config);
    m_playlayer = &add<tcgfightlayer>(game, messages[1]);
    // The list counts from 1, and message 1 has already built the layer. With initcmd there is no
    // other, so nothing is fed here.
    messages.each([this](const Value::Key& number, const Value& message) {
        if (number.number() > 1) m_playlayer->onContent(message);
    });
}

void TCGFightingScene::onEnter() {
    game.services.reportPage("TCGFightingScene", true);
}

void TCGFightingScene::onExit() {
    game.services.reportPage("TCGFightingScene", false);
}

}  // namespace shanhe
