/*
 * Builds a house from a clipped door with a room and a resident, a front that serves as the
 * button, and a name plate. The parts are created in the order in which they lie over each other,
 * so the front covers the edges of the door. lock changes these same parts to a closed look.
 */
#include "store/StoreHouse.h"

#include "core/Game.h"
#include "core/Texts.h"
#include "nodes/Particles.h"
#include "ui/Lettering.h"

namespace shanhe {
namespace {

constexpr Size kDoor{216, 254};
constexpr float kDoorY = -39, kPlateY = -176;
constexpr Color kShut{110, 104, 112}, kShutWords{164, 164, 164};

}  // namespace

StoreHouse::StoreHouse(Game& game, const Look& look, std::function<void()> tapped)
    : Fluent(game.engine),
      door_(add<Clip>(kDoor)),
      front_(add<Button>(game, ButtonLook{join(look.house, ".png")})),
      plate_(add<Sprite>("store_plate.png")),
      label_(plate_.add<Label>(game.texts.getLanguage(look.label), 24)),
      sign_(add<Group>()) {
    door_.at(0, kDoorY);
    // Taking off kDoorY undoes the door's own shift, which centres the room picture on the house,
    // as the front is.
    door_.add<Sprite>(join(look.house, "_room.png")).at(door_.box().center() - Vec2{0, kDoorY});
    addResident(look);
    front_.named(look.label).onTap(std::move(tapped));
    plate_.at(0, kPlateY);
    letterPlate(label_).shrunkTo(146).at(plate_.box().center());
    // Dots are placed as on a button twice as large.
    sign_.scaled(0.5f).at(0, kPlateY + 140);
}

void StoreHouse::addResident(const Look& look) {
    constexpr float kBreath = 1.02f;
    constexpr auto kBreathTime = 2.4s;
    const float size = look.spirit ? 0.42f : 0.46f;
    auto& resident = door_.add<Sprite>(look.resident).scaled(size).at(door_.box().center() + look.place);
    // For a spirit this runs beside the fade below; one changes the scale and the other the
    // opacity, so they don't disturb each other.
    resident.run(forever(
        sequence({scaleTo(kBreathTime, size * kBreath).ease(sineInOut), scaleTo(kBreathTime, size).ease(sineInOut)})));
    if (!look.spirit) return;
    resident.tinted({120, 235, 255}).glowing().faded(0.75f);
    resident.run(forever(sequence({fadeTo(1.8s, 0.4f).ease(sineInOut), fadeTo(1.8s, 0.75f).ease(sineInOut)})));
    door_.add<Particles>("store_souls.plist").at(kDoor.width / 2, 50);
}

// Nothing here undoes it, and each call adds another shade and padlock, so call it once for a
// house.
void StoreHouse::lock(const std::string& words) {
    front_.setEnabled(false);
    label_.setText(words);
    label_.tinted(kShutWords);
    for (Node* part : std::initializer_list<Node*>{&door_, &front_, &plate_}) part->setGrey(true);
    front_.setColor(kShut);
    // Inside the door, the shade darkens the room and resident but not the front. The padlock is
    // added to the house itself and so lies over the front.
    door_.add<ColorLayer>(Color{10, 8, 16, 140});
    add<Sprite>("suo_tou.png").at(0, kDoorY).scaled(1.6f);
}

}  // namespace shanhe
