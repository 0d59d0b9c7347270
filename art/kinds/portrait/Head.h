#pragma once

#include "Clay.h"

namespace art::inked {

inline const Color kDarkHair = rgb(0x211c26);

/// A face as it is born and as it feels. Lengths are shares of the usual.
struct Face {
    Color skin = rgb(0xf0c8a0), hair = kDarkHair, iris = rgb(0x5a3420);
    bool woman = false;
    double age = 0.3;  ///< 0 a youth, 1 an old man

    double width = 1, jaw = 1, chin = 1, nose = 1, brow = 1, cheek = 0;  ///< cheek: 1 is fat, -1 hollow

    double tall = 1;  ///< what lies below the eyes
    double hook = 0;  ///< of the nose's ridge; -1 is snub
    double tilt = 0;  ///< of the eyes: 1 lifts their outer corners, -1 lets them hang

    double slant = 0;             ///< of the brows: 1 is rage, -1 grief
    double raise = 0;             ///< how high the brows stand
    double arch = 0;              ///< the same for the brow at the picture's right alone
    double open = 1;              ///< of the eyes: 0 is shut
    double wink = 1;              ///< the same for the eye at the picture's left alone
    double pupil = 1;             ///< how large the irises are; small ones stare
    double lookX = 0, lookY = 0;  ///< where the irises stand, -1 to 1
    double smile = 0;             ///< of the mouth's corners, -1 to 1
    double smirk = 0;             ///< of the corner at the picture's right alone
    double mouth = 0;             ///< 0 is shut, 1 laughs or roars
    double wide = 1;              ///< of the mouth
    double beard = 0;             ///< 1 covers cheeks, chin and lip; what hangs from it is drawn with beard()
    double hairline = 0;          ///< how far it has gone back; 100 is bald
    Color lips{0, 0, 0, 0};       ///< painted, if not clear
    /// Scars, freckles and paint, drawn on the face seen from the front: eyes lie on y = 0 at x = ±19.
    std::function<void(cairo_t*)> marks{};
};

/// Adds the head to a group of solids. Its space: eyes on y = 0, crown near -71, chin near 66, ears at x = ±42.
void addHead(Clay& clay, const Face& face, const Stance& stance);

/// A shell that fits the skull, for caps, helmets and piled hair: from the crown down to one height at the brow and one
/// at the nape, in the head's space; `thick` stands off.
Mesh cap(const Face& face, double brow, double nape, double thick);

/// Hair combed up from a brow that has a peak and temples; `back` is how far these stand out, 0 under a band.
Mesh hair(const Face& face, double brow, double nape, double thick, double back = 1);

/// The numbers of a figure's own parts. Those from 3 to 9 are free for what he wears on his head.
inline constexpr int kHeadPart = 1, kBodyPart = 2;

/// Both rows of teeth, bared with effort or, where a gap is between them, in a roar; on a face seen from the front.
void bared(cairo_t* skin, double wide, double gap = 0);

}  // namespace art::inked
