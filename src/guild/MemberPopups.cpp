/*
 * Two popups that offer choices and report the one taken through a callback. WorshipPopup has
 * three fixed panels whose gains and price come from the rules' constants; ChoicePopup stacks a
 * button for each entry of a list and grows with it. Neither asks the server itself: what a choice
 * leads to is up to the caller.
 */
#include "guild/MemberPopups.h"

#include "core/Game.h"
#include "rules/Rules.h"
#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr Size kWorship{760, 456}, kGrade{226, 320};
/// The list of choices: its width, a choice's height, and what lies above and below them.
constexpr float kChoices = 340, kChoice = 66, kAbove = 70, kBelow = 30;

struct Grade {
    const char* badge;
    const char* title;
};
// The first two are told apart by their colour.
constexpr Grade kGrades[] = {
    {"jtfbsy_lan", "zhongjimobai"}, {"jtfbsy_zi", "zhongjimobai"}, {"jtfbsy_hong", "gaojimobai"}};

}  // namespace

WorshipPopup::WorshipPopup(Game& game, std::int64_t activity, std::function<void(int)> worship)
    : Popup(game, kWorship, LayerArgs{}, "banner") {
    named("worship");
    addTitle(join(text("gonghuihuoyue"), "：", activity));
    for (int grade = 1; grade <= 3; ++grade) {
        // Grade 2 stands in the middle and the others 238 to each side, so the centres are 142,
        // 380 and 618. The panels reach from 29 to 731 in a box of 760. Each button gets its own
        // copy of `worship`.
        addGrade(grade, {kWorship.width / 2 + static_cast<float>(grade - 2) * (kGrade.width + 12), 222},
                 [this, grade, worship] {
                     removeSelf();
                     worship(grade);
                 });
    }
}

void WorshipPopup::addGrade(int grade, Vec2 place, std::function<void()> chosen) {
    // `grade` counts from 1 and must not pass 3. The array here begins at 0, while the rules are
    // asked with the grade itself: grade 3 reads kGrades[2] and entry 3 of the constant.
    const Grade& look = kGrades[grade - 1];
    const Value& worth = game.rules.constant["BANGPAI_MOBAI"][grade];
    auto& panel = box.add<NineSlice>("banner_row.png", kGrade).at(place);
    const float middle = kGrade.width / 2;
    panel.add<Sprite>(wordPicture(look.badge)).at(middle, 244);
    panel.add<Label>(text(look.title), 23).tinted(kFontColor).outlined(1, kBlack).at(middle, 172);
    panel.add<Label>(join(text("gonghuihuoyue"), "：+", worth["huoyuedu"].toInt()), 18)
        .tinted({180, 196, 226})
        .shrunkTo(kGrade.width - 24)
        .at(middle, 140);
    panel.add<Label>(join(text("tili"), "：+", worth["tili"].toInt()), 18).tinted({180, 226, 190}).at(middle, 114);
    panel.add<Sprite>("icon_yuanbao.png").scaled(0.7f).at(middle - 24, 82);
    panel.add<Label>(std::to_string(worth["yuanbao"].toInt()), 20)
        .tinted({255, 214, 120})
        .anchored(0, 0.5f)
        .at(middle, 82);
    panel.add<Button>(game, Plate::main, text("mobai"))
        .scaled(0.9f)
        .at(middle, 40)
        .named(join("worship", grade))
        .onTap(std::move(chosen));
}

// The height follows from the number of choices: three give 70 + 3 * 66 + 30 = 298. Their buttons
// are then centred at 195, 129 and 63, and the lowest slot ends at 30, just above the margin.
ChoicePopup::ChoicePopup(Game& game, const std::vector<Choice>& choices)
    : Popup(game, {kChoices, kAbove + kChoice * static_cast<float>(choices.size()) + kBelow}, LayerArgs{}, "banner") {
    named("choices");
    addTitle(text("caozuo"));
    float y = box.size().height - kAbove - kChoice / 2;
    for (const Choice& choice : choices) {
        // `key` serves twice, as the key of the caption's text and as the button's name, so two
        // choices with one key couldn't be told apart by name.
        box.add<Button>(game, plateLook(Plate::other, {240, 54}))
            .titled(text(choice.key))
            .at(kChoices / 2, y)
            .named(choice.key)
            .onTap([this, choice] {
                // `choice` is captured by value, because the caller's list may be gone by the time
                // of the tap. With `stays` set the popup remains open, and the same or another
                // choice can be tapped again.
                if (!choice.stays) removeSelf();
                choice.chosen();
            });
        y -= kChoice;
    }
}

}  // namespace shanhe
