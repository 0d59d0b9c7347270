#pragma once

#include <gtest/gtest.h>

#include "app/Script.h"
#include "files/Files.h"
#include "scene/Engine.h"
#include "scene/Scene.h"
#include "support/CapturedLog.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

namespace ink {

/// An engine that draws off screen and whose time only moves by steps, with an empty scene shown.
class EngineTest : public testing::Test {
 protected:
    EngineTest() {
        files.mount(folder.path());
        files.mount(std::filesystem::path(folders::kFont).parent_path());
        engine.fonts.setStandard(std::filesystem::path(folders::kFont).filename());
        engine.show(std::make_unique<Scene>(engine));
        script.step();
    }

    /// Puts a picture of one colour among the files.
    void paint(const std::string& name, int width, int height, Color color = kWhite) {
        Image image{width, height, {}};
        for (int i = 0; i < width * height; ++i)
            image.pixels.insert(image.pixels.end(), {color.r, color.g, color.b, color.a});
        image.save(folder / name);
    }
    Scene& scene() { return *engine.scene(); }
    /// What is shown there, in points.
    Color pixel(int x, int y) {
        const Image image = engine.capture();
        return image.at(x, image.height - 1 - y);
    }

    CapturedLog log;
    TemporaryFolder folder;
    Files files{folder.path() / "saved"};
    Engine engine{{{"test", 960, 640, true}, true, true}, files};
    /// Eight frames a second: sums of them have no rounding.
    Script script{engine, Seconds(0.125)};
};

}  // namespace ink
