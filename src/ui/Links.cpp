/*
 * Tries to open the address, and only when that fails shows it in a message for two seconds.
 */
#include "ui/Links.h"

#include "core/Device.h"
#include "ui/Screen.h"
#include "ui/Toast.h"

namespace shanhe {

void followLink(Screen& asker, const std::string& address) {
    if (openLink(address)) return;
    showErrorWindow(asker, asker.text("wufadakailiulanqi", {{"address", address}}), {}, {.stay = ink::Seconds(2)});
}

}  // namespace shanhe
