#pragma once

/// Where the build finds and puts the game's files. They are told to one source file alone: the others compile alike in
/// every work tree, which then share the compiler's cache.
namespace folders {

extern const char* const kData;
extern const char* const kTraditional;
extern const char* const kPictures;
extern const char* const kSources;
extern const char* const kFont;

}  // namespace folders
