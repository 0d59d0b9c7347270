#pragma once

#include <string_view>
#include <vector>

#include "Note.h"

namespace sound {

struct Beat {
    double keyHz;  ///< What 1 sounds like.
    double stepSeconds;
    int stepsPerBar;
};

struct TimedNote {
    double at;
    Note note;
};

struct Line {
    std::vector<TimedNote> notes;
    int bars = 0;
};

/// Reads numbered notation; README.md describes it. Throws on what it can't read and on bars of the wrong length.
Line readLine(std::string_view text, const Beat&);

}  // namespace sound
