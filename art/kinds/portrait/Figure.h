#pragma once

#include "Body.h"
#include "Hand.h"
#include "Head.h"

namespace art::inked {

/// His own right or left; seen from the front his right stands at the picture's left.
enum class Side { right, left };

struct Cuff {
    double radius = 24, drop = 0;  ///< in the head's measure
};

/// A modelled hero: set how head and body stand, dress him, move his arms, then draw. What is flat (feathers, blades,
/// locks of hair) is drawn before or after.
class Figure {
 public:
    explicit Figure(cairo_t* cr) : clay(cr) {}

    Clay clay;
    Face face;
    Frame frame;
    Stance head, body;
    const char* weave = "clouds";  ///< the motif in his cloth; none for the poor

    /// The body where the head's neck ends; `size` is shared.
    void stand(Point headAt, double size, double headTurn, double headUp, double headLean, double bodyTurn,
               double bodyUp = 0, double bodyLean = 0);
    /// A head of its own size on the same neck; call it after stand().
    void resizeHead(double size);
    /// Puts the back of one who bends forward behind his head, not under it.
    void bow();
    void addBust();
    /// Cloth over the whole body; it folds where it is loose. `front` paints the sheet that lies on his front, in the
    /// measure of Frame: the neck's pit at (0, 0).
    void wear(Color cloth, double loose, const std::function<void(cairo_t*)>& front, int folds = 7);
    /// An arm through its joints, in the picture. The sleeve ends in the cuff; its hand is added apart. Takes two part
    /// numbers, from 10 on.
    void arm(Side side, Space elbow, Space wrist, Color cloth, Cuff cuff = {}, Color hem = {0, 0, 0, 0});
    void draw(double line = 2.6) { clay.draw(line); }

    Space shoulder(Side side) const;

 private:
    int part_ = 10;
};

/// A curve through places of a solid, to draw flat things on it.
Line on(const Stance& stance, const std::vector<Space>& places, bool closed = true);
/// The points of something flat where they stand in the picture; they keep their corners.
Line inPlace(const Stance& stance, Line flat);

/// A line with breadth: it reaches `half(t)` to each side at its part `t`.
struct Ribbon {
    Line left, right, area;
};
Ribbon ribbon(const Line& line, const std::function<double(double)>& half);

/// A tapering lock of hair, a ribbon or a strand of a beard, drawn flat: pointed at its end.
void lock(cairo_t* cr, const Line& spine, double wide, Color color, int strands = 3);
struct Strand {
    Line spine;
    double wide = 0;
};
/// Strands that share one outline and run out as fine as hair: beards and manes.
void hank(cairo_t* cr, const std::vector<Strand>& strands, Color color);
/// What hangs from lip and chin, straight down wherever the head turns: lengths in the head's measure.
struct Beard {
    double chin = 60, wide = 30;
    double lip = 0;  ///< of the moustache's ends
    int locks = 5;
    double wind = 0;  ///< blown aside, to the right
};
void beard(cairo_t* cr, const Stance& head, Color color, const Beard& shape);
/// One that cheeks and chin share; it narrows to a point so far below the lip.
void fullBeard(cairo_t* cr, const Stance& head, Color color, double length, double wind = 0);
/// Fur between two lines that run the same way: tufts that point from the first to the second and stand over it.
void fur(cairo_t* cr, const Line& root, const Line& hem, Color color, int tufts);
/// A feather from its root to its tip.
void feather(cairo_t* cr, const Line& quill, double wide, Color color, Color edge);

/// Draws what follows smaller and with this line in the picture's middle, so that a figure who reaches far fits in. He
/// still stands on the picture's lower edge.
void stepBack(cairo_t* cr, double size, double middle);

}  // namespace art::inked
