#pragma once

#include "files/Files.h"
#include "files/UserSettings.h"
#include "support/Folders.h"
#include "support/TemporaryFolder.h"

/// The game's own data, and a folder to write to that is gone afterwards.
struct GameData {
    GameData() {
        files.mount(folders::kData);
        files.mount(folders::kTraditional);
    }

    ink::TemporaryFolder folder;
    ink::Files files{folder.path()};
    ink::UserSettings settings{files};
};
