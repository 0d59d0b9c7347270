/*
 * Numbers tabs from 1 in the order they are added; a tap disables its own tab and enables the
 * others before `chosen_` hears the number.
 */
#include "ui/Tabs.h"

namespace shanhe {

Button& Tabs::add(Button& tab) {
    tabs_.push_back(&tab);
    return tab.onTap([self = ink::Ref<Tabs>(this), number = count()] {
        if (!self) return;
        self->light(number);
        self->chosen_(number);
    });
}

void Tabs::light(int tab) {
    lit_ = tab;
    for (int number = 1; number <= count(); ++number) (*this)[number].setEnabled(number != tab);
}

}  // namespace shanhe
