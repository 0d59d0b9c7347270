/*
 * Lays out buttons in each plate, enabled and disabled, then picture buttons, a check box, three
 * edit boxes and a row of restyled buttons. Most handlers write to one label at the top, so a tap
 * or a hold can be seen to arrive. The edit boxes carry names by which they can be found.
 */
#include "core/Game.h"
#include "gallery/Pages.h"
#include "nodes/CheckBox.h"
#include "nodes/EditBox.h"
#include "ui/Ui.h"

namespace shanhe {

void fillButtons(Game& game, Node& page) {
    auto& told = page.add<Label>("轻触、按住或输入", 20).tinted(kFontColor).at(440, 30);
    // Makes a handler from words. The words are copied into it, while the label is held by
    // reference and so must live as long as the buttons; both are children of the page.
    const auto tell = [&told](const std::string& words) { return [&told, words] { told.setText(words); }; };

    float x = 110;
    for (const Plate plate : {Plate::main, Plate::other, Plate::out}) {
        auto& button = page.add<Button>(game, plate, "确定").at(x, 390);
        button.onTap(tell("点了一下"));
        page.add<Button>(game, plate, "禁用").at(x, 325).setEnabled(false);
        x += 180;
    }
    // One button takes both gestures: the hold handler is given half a second, and each writes its
    // own words.
    page.add<Button>(game, plateLook(Plate::other, {300, 70}))
        .titled("拉伸的按钮，按住半秒", 22)
        .at(190, 245)
        .onTap(tell("点了一下"))
        .onHold(0.5s, tell("按住了"));

    x = 400;
    for (const char* look :
         {"btn_back", "btn_close", "btn_help", "btn_plus", "btn_left", "btn_right", "btn_settings", "btn_mail"}) {
        // The picture's name without its ending serves as the words told, so btn_back.png reports
        // btn_back.
        page.add<Button>(game, ButtonLook{join(look, ".png")}).at(x, 245).onTap(tell(look));
        x += 60;
    }

    page.add<CheckBox>("check_off.png", "check_on.png").at(70, 165).onChange([&told](bool on) {
        told.setText(on ? "已勾选" : "未勾选");
    });
    page.add<Label>("同意", 20).tinted(kFontColor).at(120, 165);
    page.add<EditBox>(Size{300, 48}, "DL-heidi.png")
        .at(330, 165)
        .placeholder("请输入名字，最多十字")
        .limit(10)
        .named("name");
    page.add<EditBox>(Size{160, 48}, "DL-heidi.png")
        .at(590, 165)
        .placeholder("数字")
        .mode(EditBox::Mode::number)
        .named("amount");
    page.add<EditBox>(Size{160, 48}, "DL-heidi.png")
        .at(770, 165)
        .placeholder("密码")
        .mode(EditBox::Mode::password)
        .named("password");

    x = 110;
    for (const char* style : {"灰", "左右", "上下", "淡", "斜"}) {
        auto& button = page.add<Button>(game, Plate::other, style).at(x, 90);
        x += 165;
        // Comparing through string_view compares the characters; two plain char pointers would
        // compare addresses.
        if (style == std::string_view("灰")) button.setGrey(true);
        if (style == std::string_view("左右")) button.scaled(-1, 1);
        if (style == std::string_view("上下")) button.scaled(1, -1);
        if (style == std::string_view("淡")) button.faded(0.5f);
        if (style == std::string_view("斜")) button.setSkew({15, 0});
    }
}

}  // namespace shanhe
