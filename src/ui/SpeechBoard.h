#pragma once

#include <string>

#include "nodes/Sprite.h"

namespace shanhe {

/// An adviser beside what he has to say.
class SpeechBoard : public ink::Fluent<SpeechBoard, ink::Sprite> {
 public:
    SpeechBoard(ink::Engine& engine, const std::string& words);
};

}  // namespace shanhe
