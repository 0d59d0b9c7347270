/*
 * Hands the folder paths, which the build passes as macros, to the other sources.
 */
#include "support/Folders.h"

namespace folders {

const char* const kData = DATA_FOLDER;
const char* const kTraditional = TRADITIONAL_FOLDER;
const char* const kPictures = RES_FOLDER;
const char* const kSources = SOURCE_FOLDER;
const char* const kFont = GAME_FONT;

}  // namespace folders
