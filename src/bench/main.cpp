/*
 * Starts the game off screen in a temporary folder, leads it through its scenes by script and
 * prints times and memory. measure() sets the order: the start and the title, a round through the
 * scenes while the caches are still nearly empty, then single scenes under load. measureFrames()
 * averages the cost of running frames, and measureOpenings() looks for memory that grows when a
 * scene is opened again and again. Both hand their numbers to report(), which compares them with a
 * budget. A missed budget is only printed and doesn't change the exit code.
 */
#include <sys/resource.h>
#include <unistd.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <thread>

#include "app/Script.h"
#include "base/Log.h"
#include "battle/FightingScene.h"
#include "game/Application.h"
#include "game/SceneList.h"
#include "nodes/Button.h"
#include "nodes/NineSlice.h"
#include "nodes/ScrollView.h"
#include "nodes/Sprite.h"
#include "player/Force.h"
#include "rules/Rules.h"
#include "scene/Engine.h"
#include "scene/Scene.h"

// Measures what a player would feel, drawing off screen at 960 x 640, and prints it beside its budget.
// `bench --round` enters every scene, and no more.

namespace {

using ink::Seconds;

Seconds realTime() {
    // Counts from an arbitrary moment, so only differences between two calls mean something.
    return std::chrono::steady_clock::now().time_since_epoch();
}

/// Of this thread or of all, which means the software renderer's too.
Seconds processorTime(int whose) {
    // `whose` is RUSAGE_THREAD or RUSAGE_SELF. Time in the program and in the kernel are added: 2
    // s and 500000 µs of the one with 0.5 s of the other make 3.
    rusage usage{};
    getrusage(whose, &usage);
    const auto seconds = [](const timeval& t) {
        return static_cast<double>(t.tv_sec) + static_cast<double>(t.tv_usec) * 1e-6;
    };
    return Seconds(seconds(usage.ru_utime) + seconds(usage.ru_stime));
}

double megabytes() {
    std::ifstream file("/proc/self/statm");
    double whole = 0, resident = 0;
    // The file counts in pages, the whole size first and the resident part second, so the first is
    // read just to get past it. 5000 resident pages of 4096 bytes are 20.48 MB. If the file can't
    // be read, the result is 0.
    file >> whole >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

/// What the program has taken and not given back. How much of it is resident goes up and down by megabytes with the
/// heap's gaps, and tells nothing of a leak.
double megabytesInUse() {
#ifdef __GLIBC__
    const auto heap = mallinfo2();
    // Large blocks are mapped apart from the heap and aren't in the first number, so both are
    // needed.
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
#else
    return megabytes();
#endif
}

void report(const char* what, double value, const char* unit, double budget) {
    std::printf("%-44s %8.2f %s", what, value, unit);
    // A budget of 0 means that the value is printed without a verdict. Exactly meeting the budget
    // counts as kept.
    if (budget > 0) std::printf("   budget %g, %s", budget, value <= budget ? "kept" : "MISSED");
    std::printf("\n");
}

/// Until the player sees it.
void enter(shanhe::Application& application, const std::string& scene, const ink::Value& params = {}) {
    ink::Engine& engine = application.world().engine;
    application.enterScene(scene, params);
    ink::Script script(engine);
    // The scene before goes on until the new one is there, so a frame is run before asking for the
    // first time.
    script.step();
    script.until([&] { return engine.showsScene(); });
}

void measureFrames(ink::Engine& engine, const char* what, double budget) {
    constexpr int kFrames = 200;
    ink::Script script(engine);
    // Half a second passes unmeasured, so that what a scene does on its entry doesn't count as a
    // usual frame.
    script.step(Seconds(0.5));
    const Seconds real = realTime(), own = processorTime(RUSAGE_THREAD), all = processorTime(RUSAGE_SELF);
    for (int i = 0; i < kFrames; ++i) {
        script.step();
        engine.draw();
    }
    std::printf("%s (%d draw calls)\n", what, engine.renderer.drawCalls());
    // The mean in milliseconds: 0.6 s over 200 frames is 3 ms. A single slow frame hardly shows
    // here; measureRound() looks for those.
    const auto each = [](Seconds since, Seconds now) { return (now - since).count() * 1000 / kFrames; };
    const Seconds ownNow = processorTime(RUSAGE_THREAD), allNow = processorTime(RUSAGE_SELF), realNow = realTime();
    // The budget applies to this thread alone, as the renderer's threads do work that depends on
    // the machine's processor.
    report("  frame, the game's own work", each(own, ownNow), "ms", budget);
    report("  frame, with the software renderer's threads", each(all, allNow), "ms", 0);
    report("  frame, real time", each(real, realNow), "ms", 0);
}

std::unique_ptr<ink::Scene> crowd(ink::Engine& engine) {
    auto scene = std::make_unique<ink::Scene>(engine);
    const auto place = [&] { return ink::Vec2{engine.random.real(0, 960), engine.random.real(0, 640)}; };
    for (int i = 0; i < 1000; ++i) {
        const ink::Vec2 from = place(), to = place();
        // Two pictures take turns, 500 sprites each, and every sprite goes to its goal and back in
        // four seconds without end.
        scene->add<ink::Sprite>(i % 2 ? "star.png" : "icon_coin.png")
            .at(from)
            .run(ink::forever(ink::sequence({moveTo(Seconds(2), to).ease(ink::sineInOut), moveTo(Seconds(2), from)})));
    }
    // The number gives each label a text of its own.
    for (int i = 0; i < 200; ++i) scene->add<ink::Label>(ink::join("主公 ", i), 18).at(place());
    return scene;
}

/// Three hundred rows of a plate, a picture, two texts and a button in a view that shows seven.
std::unique_ptr<ink::Scene> rows(ink::Engine& engine) {
    constexpr int kRows = 300;
    constexpr float kHeight = 80;
    auto scene = std::make_unique<ink::Scene>(engine);
    auto& view = scene->add<ink::ScrollView>(ink::Size{600, 560}).at(480, 320);
    view.setContentSize({600, kRows * kHeight});
    for (int i = 0; i < kRows; ++i) {
        // The middle of the row: 40 for the first and 23960 for the last, in a content 24000 high.
        const float y = (static_cast<float>(i) + 0.5f) * kHeight;
        view.content().add<ink::NineSlice>("panel_plate.png", ink::Size{590, kHeight - 6}).at(300, y);
        view.content().add<ink::Sprite>("icon_coin.png").at(50, y);
        view.content().add<ink::Label>(ink::join("第 ", i, " 行"), 22).at(180, y + 12);
        view.content().add<ink::Label>("今日已经领取过奖励", 16).at(180, y - 16);
        view.content().add<ink::Button>(ink::ButtonLook{"btn_red.png"}).at(500, y).title().setText("领取");
    }
    // In the middle of the list there are rows out of view on both sides.
    view.scrollToPercentVertical(50);
    return scene;
}

void measureOpenings(ink::Engine& engine, const char* what, const std::function<void(int round)>& open) {
    ink::Script script(engine);
    // The first rounds fill the caches.
    constexpr int kRounds = 100, kWarm = 10;
    // Without what only the last scene showed, which may still be on its way out.
    const auto left = [&] {
        script.until([&] { return engine.showsScene(); });
        script.step();
        engine.textures.releaseUnused();
        // Other threads give back what they hold a moment later.
        double least = megabytesInUse();
        for (int i = 0; i < 20; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            least = std::min(least, megabytesInUse());
        }
        return least;
    };
    double warm = 0;
    for (int i = 0; i < kWarm + kRounds; ++i) {
        // Read after ten rounds and before the eleventh, so that the difference at the end covers
        // exactly the hundred that follow.
        if (i == kWarm) warm = left();
        open(i);
        script.step(Seconds(0.1));
        // An empty scene takes the place of the opened one, so each round has to build its scene
        // anew.
        engine.show(std::make_unique<ink::Scene>(engine));
        script.step(Seconds(0.1));
    }
    // This is the resident memory with whatever is still cached; the growth below counts only what
    // is in use after the unused textures are released.
    report(what, megabytes(), "MB", 300);
    report("  grown by a hundred openings", left() - warm, "MB", 2);
}

/// A finger carries a card over the team, to and fro, while 48 cards lie in the editor.
void measureTeamEditor(shanhe::Application& application) {
    constexpr int kFinger = 1, kCards = 48;
    auto& world = application.world();
    for (const int id : world.rules.card.ids()) {
        auto card = world.rules.card.base(id);
        // Numbers go on from the cards already there: with 45 of them, 46, 47 and 48 are added.
        // After that the size stays at 48, the next number is 49 and the rest of the ids add
        // nothing. The team set below needs the numbers 1 to 6.
        card.cid = static_cast<int>(world.force.getallcards().size()) + 1;
        if (card.cid <= kCards) world.force.addcard(card);
    }
    world.force.setteamcards(1, {1, 2, 3, 4, 5, 6});
    enter(application, "ForcesScene");
    ink::Script script(world.engine);
    script.step(Seconds(0.5));
    // The clock runs over the tap alone, without the frames that follow it.
    const Seconds start = processorTime(RUSAGE_THREAD);
    script.tap("editCards");
    report("opening the team's editor", (processorTime(RUSAGE_THREAD) - start).count() * 1000, "ms", 0);
    script.step(Seconds(0.5));
    ink::Touches& touches = world.engine.touches;
    touches.began(*world.engine.scene(), kFinger, {300, 160});
    // Moves the finger once per frame, 20 to the right each time; from 920 it jumps back to 0. The
    // timer belongs to the scene, so it runs inside the measured frames.
    world.engine.scene()->every(Seconds(0), [&touches, x = 0.0f]() mutable {
        x = x > 900 ? 0 : x + 20;
        touches.moved(kFinger, {x, 438});
    });
    measureFrames(world.engine, "a card dragged over a team", 4);
    // Lifts the finger, so that the measurements after this one begin without a touch.
    touches.cancelled(kFinger);
}

/// Ten cards on the field, each under a lasting effect, and a blizzard over them.
void measureBattle(shanhe::Application& application) {
    using ink::Value;
    ink::Engine& engine = application.world().engine;
    enter(application, "FightStage");
    // Gives the stage four seconds to get past its beginning before the records come in.
    ink::Script(engine).step(Seconds(4));
    auto records = Value::list({Value::map({{"id", 28}, {"caster", 2}})});
    // Places 1 and 7 are left out. Each record names the same place as caster and target, so every
    // card gets its own effect.
    for (const int place : {2, 3, 4, 5, 6, 8, 9, 10, 11, 12}) {
        records.add(Value::map({{"id", 3003}, {"state", 11200}, {"caster", place}, {"target", place}}));
    }
    // The message is handed straight to the scene in the form in which fights arrive, so no server
    // is needed. The cast throws if the stage isn't a fighting scene.
    dynamic_cast<shanhe::FightingScene&>(*engine.scene())
        .onContent(Value::map({{"name", "fubenroom#fight"}, {"data", Value::list({std::move(records)})}}));
    measureFrames(engine, "a battle with ten cards and effects", 4);
}

/// The dragon round a full face, then the icons of ten results with their lights.
void measureReveal(shanhe::Application& application) {
    ink::Engine& engine = application.world().engine;
    // Covers the entry and also the half second of frames after it.
    const Seconds start = processorTime(RUSAGE_THREAD);
    enter(application, "RevealStage");
    ink::Script script(engine);
    script.step(Seconds(0.5));
    report("entering the store's animations", (processorTime(RUSAGE_THREAD) - start).count() * 1000, "ms", 0);
    std::string results;
    for (int i = 0; i < 10; ++i) results += R"({"t": "card", "card": {"id": 1}},)";
    // Each piece ends in a comma, and the last comma becomes the closing bracket; with the opening
    // one in front the text is a valid JSON list.
    results.back() = ']';
    script.type("results", "[" + results);
    script.tap("play");
    measureFrames(engine, "a card is revealed", 4);
    script.tap("跳过动画");
    measureFrames(engine, "ten results", 4);
    report("memory with the store's animations", megabytes(), "MB", 300);
}

/// Every scene as a player meets it, with little of it in the caches. Entering one may hold up two frames in a row,
/// that is one stop of so long; until it is there the one before goes on.
void measureRound(shanhe::Application& application) {
    constexpr int kAfter = 40;
    ink::Engine& engine = application.world().engine;
    ink::Script script(engine);
    Seconds longest{0};
    for (const std::string& name : shanhe::sceneNames()) {
        // It needs a battle; the stage beside it shows the same.
        if (name == "FightingScene") continue;
        const Seconds began = realTime();
        std::vector<Seconds> frames;
        // Taken before the scene is asked for, so the first frame also bears the cost of asking.
        Seconds start = processorTime(RUSAGE_THREAD), waited{0};
        const auto frame = [&] {
            script.step();
            engine.draw();
            const Seconds now = processorTime(RUSAGE_THREAD);
            frames.push_back(now - start);
            // Each frame is counted from the end of the one before, so no work between two frames
            // is lost.
            start = now;
        };
        application.enterScene(name);
        // Runs at least once, so the list isn't empty and taking 1 from its size below can't wrap
        // around.
        do frame();
        while (!engine.showsScene());
        const std::size_t change = frames.size() - 1;
        waited = realTime() - began;
        // Scenes may still load or build things after they appear, and such a stop would be missed
        // without these frames.
        for (int i = 0; i < kAfter; ++i) frame();
        const auto worst = std::ranges::max_element(frames);
        // The frames in brackets count from the one in which the scene appeared: if that was index
        // 5 and the worst is index 6, it prints +1; a negative number is a stop before it.
        std::printf("  %-20s there after %4.0f ms, longest stop %5.1f ms (%+d frames), %6.1f MB\n", name.c_str(),
                    waited.count() * 1000, worst->count() * 1000,
                    static_cast<int>(worst - frames.begin()) - static_cast<int>(change), megabytes());
        longest = std::max(longest, *worst);
    }
    report("entering a scene, the longest stop", longest.count() * 1000, "ms", 32);
    report("memory after a round through all scenes", megabytes(), "MB", 300);
}

void measure(const std::filesystem::path& folder, bool roundOnly) {
    // Taken before the application is built, so the start includes reading its data.
    const Seconds start = realTime();
    shanhe::StartOptions options;
    options.writable = folder;
    options.installed = {GAME_ART, GAME_TEXTS, GAME_DATA};
    options.engine = {{"bench", 960, 640, true}, true, false};
    shanhe::Application application(options);
    ink::Engine& engine = application.world().engine;
    ink::Script script(engine);
    application.start();
    script.step();
    engine.draw();
    report("start to the title's first frame", (realTime() - start).count(), "s", 1);
    measureFrames(engine, "title screen", 4);
    // Has to come before the other scenes are measured, since they would fill the caches.
    measureRound(application);
    if (roundOnly) return;

    engine.show(crowd(engine));
    measureFrames(engine, "1000 moving sprites and 200 labels", 0);

    engine.show(rows(engine));
    measureFrames(engine, "a list of 300 rows", 4);
    constexpr int kCardsPage = 8;
    enter(application, "GalleryScene", ink::Value::map({{"page", kCardsPage}}));
    measureFrames(engine, "21 cards with clipped pictures", 4);

    // The pages go from 1 to 5 in turn, so the ten warming rounds see each of them twice.
    measureOpenings(engine, "memory after the gallery", [&](int round) {
        application.enterScene("GalleryScene", ink::Value::map({{"page", round % 5 + 1}}));
    });

    enter(application, "MainScene");
    measureFrames(engine, "hub", 4);
    measureBattle(application);
    measureReveal(application);
    enter(application, "CardScene");
    for (int i = 0; i < 5; ++i) script.step();
    auto& cards = dynamic_cast<ink::ScrollView&>(*engine.scene()->child("cards"));
    cards.scrollToPercentVertical(100, Seconds(4));
    // Waits until the way to the end is over, so that the way back is what gets measured.
    script.step(Seconds(4.5));
    cards.scrollToPercentVertical(0, Seconds(4));
    measureFrames(engine, "48 cards pass by", 4);
    measureTeamEditor(application);
    measureOpenings(engine, "memory after the cards", [&](int) { application.enterScene("CardScene"); });
    measureOpenings(engine, "memory after the hub", [&](int) { application.enterScene("MainScene"); });
}

}  // namespace

int main(int count, char** words) {
    // The process number keeps two runs at the same time out of each other's folder.
    const auto folder = std::filesystem::temp_directory_path() / ("bench-" + std::to_string(getpid()));
    const bool done =
        ink::guarded("bench", [&] { measure(folder, count > 1 && words[1] == std::string_view("--round")); });
    // By now measure() has returned and its application is gone, so nothing of it writes here any
    // more.
    std::filesystem::remove_all(folder);
    return done ? 0 : 1;
}
