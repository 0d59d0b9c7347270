#pragma once

namespace ink {
class Label;
}

namespace shanhe {

/// The one lettering of plates that can be pressed. Choose the size first; `letterPlate()` paints the same on pictures.
ink::Label& letterPlate(ink::Label& words);

}  // namespace shanhe
