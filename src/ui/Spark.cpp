/*
 * Loads its sheet before the sprite base asks for the first frame, then loops frames 1 to 6 at
 * 0.05 s each, 0.3 s a round, and removes the sheet when it is destroyed.
 */
#include "ui/Spark.h"

#include "ui/Ui.h"

namespace shanhe {
namespace {

constexpr char kSheet[] = "loading.plist";

Frame sparkAt(const Engine& engine, int number) {
    return engine.sheets.frame(join("loading", number, ".png"));
}

Frame loaded(Engine& engine) {
    engine.sheets.load(kSheet);
    return sparkAt(engine, 1);
}

}  // namespace

Spark::Spark(Engine& engine) : Fluent(engine, loaded(engine)) {
    std::vector<Frame> frames;
    for (int i = 1; i <= 6; ++i) frames.push_back(sparkAt(engine, i));
    glowing().run(forever(animate(std::move(frames), 0.05s)));
}

Spark::~Spark() {
    engine().sheets.remove(kSheet);
}

}  // namespace shanhe
