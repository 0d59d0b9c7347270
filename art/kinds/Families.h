/*
 * Declares one function per family of picture kinds, each giving a read-only view of Kind rows. A
 * span owns nothing, so the rows behind it have to outlive their use.
 */
#pragma once

#include "../Kind.h"

/// The rows of each file in this folder; the program joins them.
namespace art {

// Each function called needs a definition with the same name in namespace art, or the program
// won't link.
std::span<const Kind> panelKinds();
std::span<const Kind> pageKinds();
std::span<const Kind> buttonKinds();
std::span<const Kind> iconKinds();
std::span<const Kind> captionKinds();
std::span<const Kind> brushworkKinds();
std::span<const Kind> effectKinds();
std::span<const Kind> sceneryKinds();
std::span<const Kind> stackKinds();
std::span<const Kind> frameKinds();
std::span<const Kind> casketKinds();
std::span<const Kind> tokenKinds();
std::span<const Kind> medalKinds();
std::span<const Kind> hallKinds();
std::span<const Kind> roundelKinds();
std::span<const Kind> cityKinds();
std::span<const Kind> battlefieldKinds();
std::span<const Kind> mapKinds();
std::span<const Kind> placeKinds();
std::span<const Kind> spellKinds();
std::span<const Kind> stallKinds();
std::span<const Kind> hangingKinds();
std::span<const Kind> storefrontKinds();
std::span<const Kind> treasuryKinds();
std::span<const Kind> workshopKinds();
std::span<const Kind> smithyKinds();
std::span<const Kind> walkerKinds();

}  // namespace art
