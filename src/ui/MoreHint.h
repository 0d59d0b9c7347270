#pragma once

namespace ink {
class ScrollView;
}

namespace shanhe {

/// A chevron under a list that ends with a whole row, as long as there is more below. The list has its place by then.
void addMoreHint(ink::ScrollView& list);

}  // namespace shanhe
