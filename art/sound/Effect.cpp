/*
 * Plays each layer of an effect with its own instrument, adds it to one Mix at its own time and
 * finishes that as a single channel.
 */
#include "Effect.h"

#include "Instruments.h"
#include "Mix.h"

namespace sound {

std::vector<Samples> playEffect(const nlohmann::json& effect) {
    const double length = effect.at("length");
    Mix mix(length, Mix::End::Fades);
    std::uint32_t seed = 0;
    for (const auto& layer : effect.at("layers")) {
        const double at = layer.value("at", 0.0);
        // A layer without a length lasts until the effect ends: starting at 0.5 in an effect of 2
        // seconds, it gets 1.5.
        Note note{.hz = pitch(layer.at("note").get<std::string>()),
                  .seconds = layer.value("length", length - at),
                  .loud = layer.value("loud", 0.8),
                  .seed = ++seed};
        if (layer.contains("from")) {
            note.fromHz = pitch(layer["from"].get<std::string>());
            note.slideSeconds = note.seconds;
        }
        const Play play = instrument(layer.at("play").get<std::string>());
        mix.add(play(note), at, {.room = effect.value("room", 0.2)});
    }
    return mix.finish(1, effect.value("level", 0.0));
}

}  // namespace sound
