/*
 * Looks up the help texts by key, then opens the help layer over a button to see who gets the
 * touches.
 */
#include "core/Texts.h"
#include "nodes/ScrollView.h"
#include "support/ScreenTest.h"
#include "widgets/AboutGameLayer.h"

namespace shanhe {
namespace {

using AboutGameTest = ScreenTest;

TEST_F(AboutGameTest, EveryScreenHasItsRules) {
    for (const char* key :
         {"gl_dhsc", "gl_zhens", "gl_lqtl", "gl_hrd",   "gl_tianti",  "gl_xingyunhecheng", "gl_wdzy", "gl_pws",
          "gl_kpqc", "gl_gsws",  "gl_sgml", "gl_sgml1", "gl_yuny",    "gl_jtgn",           "gl_jtz",  "gl_jtfb",
          "gl_zb",   "gl_duiw",  "gl_zgj",  "gl_fuben", "gl_jyfuben", "gl_clfuben",        "gl_jn"}) {
        EXPECT_TRUE(game.texts.has(key) && game.texts.has(std::string(key) + "_title")) << key;
    }
}

TEST_F(AboutGameTest, ATouchOutsideClosesOnceAndTheScreenBelowHearsNothing) {
    // The button adds 100, so the final total of 1 proves that the layer reported once and the
    // button never heard a tap.
    scene().add<Button>(game, Plate::other, "under").at(100, 100).onTap([this] { calls += 100; });
    scene().add<AboutGameLayer>(game, "gl_tianti", counted());
    script.step(0.5s);
    script.tapAt(480, 320);
    EXPECT_EQ(calls, 0);
    script.tapAt(100, 100);
    script.step(0.05s);
    // This tap follows the closing one by 0.05 s. It must neither report a second time nor fall
    // through to the button.
    script.tapAt(100, 100);
    EXPECT_EQ(calls, 1);
    script.step(0.5s);
    EXPECT_FALSE(scene().child("aboutGame"));
}

}  // namespace
}  // namespace shanhe
