#pragma once

#include <string_view>

#include "Note.h"

namespace sound {

using Play = Samples (*)(const Note&);

/// The instrument that effects and music call by this name; throws when there is none.
Play instrument(std::string_view name);

Samples guzheng(const Note&);
Samples pipa(const Note&);

/// A bamboo flute: few overtones when blown softly, the reedy buzz of its paper membrane when blown hard.
Samples flute(const Note&);
/// A fiddle of two strings, nearest to a human voice.
Samples erhu(const Note&);
/// A shawm that is heard over a battlefield.
Samples suona(const Note&);

Samples drum(const Note&);
Samples woodblock(const Note&);
Samples gong(const Note&);
Samples cymbal(const Note&);
Samples bell(const Note&);

/// Air that swells and passes by, around the note's pitch.
Samples whoosh(const Note&);
/// A burst that dies away within the note's length.
Samples blast(const Note&);
/// Sparks, splinters or ice, densest at the start.
Samples crackle(const Note&);

}  // namespace sound
