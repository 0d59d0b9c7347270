#pragma once

#include "Note.h"

namespace sound {

/// Where an instrument sits and how far back.
struct Place {
    double loud = 1;
    double side = 0;  ///< -1 left to 1 right.
    double room = 0.2;
};

/// Adds up what the instruments play and makes it ready to be heard.
class Mix {
 public:
    enum class End {
        Fades,  ///< What rings past the end is faded out.
        Loops,  ///< What rings past the end sounds on at the start, so that the loop has no seam.
    };

    Mix(double seconds, End);

    void add(const Samples&, double at, const Place&);

    /// One channel each, `level` decibels from the usual loudness, peaks rounded off below full scale.
    std::vector<Samples> finish(int channels, double level) const;

 private:
    End end_;
    Samples left_;
    Samples right_;
    Samples room_;
};

}  // namespace sound
