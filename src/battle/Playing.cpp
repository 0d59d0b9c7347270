#include "battle/FightingScene.h"
#include "battle/playback/Placement.h"
#include "battle/playback/SetPieces.h"
#include "core/Game.h"
#include "core/Sounds.h"
#include "ui/Ui.h"

// How the scene plays each message of its room. A message lasts until the last copy of its `done` is gone.

namespace shanhe {

struct FightingScene::Command {
    std::string_view name;
    Playing play;
};

/// Those that aren't here show nothing.
const FightingScene::Command FightingScene::kCommands[] = {
    {"deal", &FightingScene::onDeal},
    {"enter", &FightingScene::onEnterWar},
    {"fight", &FightingScene::onFire},
    {"transform", &FightingScene::onTransformResult},
    {"heroskill", &FightingScene::onHeroSkill},
    {"roundend", &FightingScene::onRoundEnd},
    {"chat", &FightingScene::onChat},
    {"gameover", &FightingScene::tellEnd<&FightEnd::onGameOver>},
    {"gameresult", &FightingScene::tellEnd<&FightEnd::onGameResult>},
};

void FightingScene::handleMsg(const RoomQueue::Waiting& waiting, Done done) {
    const Value& data = waiting.message["data"];
    if (data.has("game_state")) m_gamestate = data["game_state"].toInt();
    if (data.has("cost")) {
        takeKindlings(data["cost"]);
        buttons.updateKindling();
    }
    for (const Command& command : kCommands) {
        if (command.name == waiting.command) (this->*command.play)(waiting.message, done);
    }
}

// A side's lord.

void FightingScene::onEmbattle(int chair, Done done) {
    lords.onEmbattle(chair, [this, chair] { details.showHero(chair); }, {*this, [this, done] {
        if (hasBegun_ || !lords.areBothHere()) return;
        hasBegun_ = true;
        drag.listen();
        speed.announceUnlocked();
    }});
}

// Cards come into the hands.

void FightingScene::onDeal(const Value& message, Done done) {
    const Value data = message["data"];
    drag.cancel();
    const Done over{*this, [this, data, done, held = drag.hold()] {
                        whoseTurn = data["curturn"].toInt();
                        for (const int chair : {1, 2}) {
                            const Value& ends = data["timers"][chair];
                            timers[chair] = ends.isNil() ? std::nullopt : std::optional(ends.integer());
                        }
                        buttons.beginTurn();
                    }};
    dealOne(1, data, {*this, [this, data, over] { dealOne(2, data, over); }});
}

void FightingScene::dealOne(int chair, const Value& data, Done done) {
    if (data["start"] && data["curturn"].toInt() == chair) announceTurn(board.isPlayer(chair));
    after(0.3s, [this, chair, data, done] {
        buttons.setPile(chair, data["cardleft"][chair].toInt());
        std::vector<SharedCard> cards;
        data["cards"].each([&](const Value::Key&, const Value& card) {
            if (card["chairid"].toInt() == chair) cards.push_back(board.cardOf(chair, card["cardinfo"]));
        });
        hands.dealCardsWaiting(chair, cards, false, {*this, [this, chair, done] {
                                   table.updateRound(nRounds);
                                   if (board.isPlayer(chair)) lords.enableHeroSkills(true);
                               }});
    });
}

void FightingScene::announceTurn(bool own) {
    hands.showPlayable(own);
    auto& banner = add<NineSlice>("jtmb_1.png", Size{300, 44}).at(center() + Vec2{40, 0}).above(zorder::fight::kHint);
    banner.add<Label>(text(own ? "nidehuihe" : "duishouhuihe"), 28).tinted(kFontColor).outlined(1, kBlack).at(banner.box().center());
    banner.scaled(0.1f).run(sequence({scaleTo(Seconds(1.0 / 6), 1.2f), scaleTo(Seconds(1.0 / 15), 0.9f),
                                      scaleTo(Seconds(1.0 / 15), 1), delay(1.2s * board.speedSkill), scaleTo(0.15s, 0.1f),
                                      removeSelf()}));
}

// A card takes its lane.

void FightingScene::onEnterWar(const Value& message, Done done) {
    const Value& data = message["data"];
    if (data.has("err")) return drag.cancel();
    if (data["recvchairid"].toInt() != board.chairs.player) return;
    const Place lane = Place::at(data["to"].toInt());
    const int chair = message["chairid"].toInt();
    const auto index = lane.isLane() && lane.chair == chair ? hands.find(chair, data["seq"].toInt()) : std::nullopt;
    if (!index || board.getFightNode(lane)) {
        log::warning("no way for card ", data["seq"].text(), " to place ", data["to"].text());
        return drag.cancel();
    }
    const HandCard& card = board.controls[chair].cardsWaiting[*index];
    after(0.2s, [this, id = card.dataCard->id] {
        const std::string voice = game.sounds.enterVoice(id);
        if (voice.empty()) return;
        game.engine.sound.stopEffects();
        game.engine.sound.play(voice);
    });

    // From under the finger it falls right there.
    const bool isHeld = card.widget && card.widget.get() == board.servantSelected.get();
    if (!isHeld) {
        drag.cancel();
        return enterFromHand(lane, *index, std::move(done));
    }
    board.servantSelected = {};
    changeWaitingToWar(playerSkill, lane, *index, {*this, [this, chair, done] {
                           hands.relayoutWaitingCards(chair, {});
                       }});
}

void FightingScene::enterFromHand(Place lane, std::size_t index, Done done) {
    const bool own = board.isPlayer(lane.chair);
    const Seconds time = 0.15s;
    const Ref<Node> card = board.controls[lane.chair].cardsWaiting[index].widget;
    game.engine.sound.play(game.sounds.fight("KaiPaoJinChang"));
    hands.closeRanks(lane.chair, index, time * board.speedSkill);
    if (card) {
        card->stopActions();
        card->setOrder(zorder::fight::kSelectedCard);
    }
    playerSkill.runSeqs({on(card, parallel({rotateTo(time, 0), scaleTo(time, own ? kScaleDraggedCard : 0.5f),
                                            moveTo(time, board.getFightPos(lane) + Vec2{0, 40})}))},
                        {*this, [this, lane, index, done] { changeWaitingToWar(playerSkill, lane, index, done); }});
}

// Blows, merges and skills.

void FightingScene::onFire(const Value& message, Done done) {
    const Value& data = message["data"];
    buttons.updateBeginBtn();
    if (board.isPlayer(data["who"].toInt())) lords.enableHeroSkills(false);
    playerSkill.runServerSeqs(data, std::move(done));
}

void FightingScene::onTransformResult(const Value& message, Done done) {
    const Value& data = message["data"];
    if (data["err"].toInt() != 0) return drag.putBack();
    const Done merged{*this, [done, held = drag.hold()] {}};
    onMixCards(playerSkill, Place::at(data["from"].toInt()), Place::at(data["to"].toInt()), merged);
}

void FightingScene::onHeroSkill(const Value& message, Done) { lords.setUses(message["data"]["herocd"]); }

void FightingScene::useHeroSkill(int slot) {
    switch (lords.canUse(slot)) {
        case Lords::Use::none: return;
        case Lords::Use::locked: {
            const Stage opens = lvlOpenFunction(slot);
            return board.toast(join(text("jiesuofubenft"), opens.dg, "-", opens.xg, text("houkaiqi")));
        }
        case Lords::Use::usedUp: return board.toast(text("meiyouyingxiongjicishu"));
        case Lords::Use::waits: return board.toast(text("yingxiongjishiyongyici"));
        case Lords::Use::ready: return tellRoom("heroskill", Value::map({{"idx", slot}}));
    }
}

void FightingScene::onRoundEnd(const Value& message, Done) {
    nRounds = message["data"]["round"].toInt();
    table.updateRound(nRounds);
}

}  // namespace shanhe
