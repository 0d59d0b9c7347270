#include "List.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <stdexcept>

namespace art {

namespace {

using nlohmann::json;

/// "btn.png" and "_pressed" give "btn_pressed.png".
std::string suffixed(const std::string& name, const std::string& suffix) {
    const size_t dot = name.rfind('.');
    return dot == std::string::npos ? name + suffix : name.substr(0, dot) + suffix + name.substr(dot);
}

/// Puts the number in place of "%d", or of "%02d" with two digits.
std::string numbered(const std::string& pattern, int number) {
    const size_t place = pattern.find('%');
    if (place == std::string::npos) return suffixed(pattern, std::to_string(number));
    const bool padded = pattern.compare(place, 4, "%02d") == 0;
    return pattern.substr(0, place) + (padded && number < 10 ? "0" : "") + std::to_string(number) +
           pattern.substr(place + (padded ? 4 : 2));
}

std::vector<json> framesOf(const json& line) {
    const int count = line.value("count", 0);
    if (count == 0) return {line};
    std::vector<json> frames;
    for (int i = 1; i <= count; ++i) {
        json frame = line;
        frame["name"] = numbered(line.at("name"), i - 1 + line.value("first", 1));
        frame["frame"] = i;
        frames.push_back(std::move(frame));
    }
    return frames;
}

/// A state's picture is named by the line ("pressed": "x_1.png"), left out by it (false), or carries the state's name.
std::vector<json> statesOf(const json& line) {
    std::vector<json> states{line};
    if (line.at("kind") != "button") return states;
    for (const char* state : {"pressed", "disabled"}) {
        const json named = line.value(state, json(true));
        if (named == false) continue;
        json other = line;
        other["state"] = state;
        other["name"] =
            named.is_string() ? named.get<std::string>() : suffixed(line.at("name"), std::string("_") + state);
        states.push_back(std::move(other));
    }
    return states;
}

/// A hero's bust comes at half its size, for cards, and with his head, cropped for icons: "card_22.png" gives
/// "card_22_small.png" and "tou_22.png".
std::vector<json> cropsOf(const json& line) {
    const std::string name = line.at("name");
    if (line.at("kind") != "portrait" || !name.starts_with("card_")) return {line};
    json small = line, head = line;
    small["name"] = suffixed(name, "_small");
    for (json& side : small.at("size")) side = side.get<int>() / 2;
    head["kind"] = "portrait_head";
    head["name"] = "tou_" + name.substr(5);
    head["size"] = {192, 192};
    return {line, small, head};
}

/// Whether a picture, or a part of it, shows Chinese words.
bool hasWords(const json& value) {
    if (!value.is_structured()) return false;
    const std::string text = value.is_object() ? value.value("text", "") : "";
    // Chinese characters begin with these bytes; "×2" and the like don't.
    return std::ranges::any_of(text, [](char c) { return c >= '\xE4' && c <= '\xE9'; }) ||
           std::ranges::any_of(value, hasWords);
}

/// The picture in traditional script carries the language's code in its name. A game that asks in vain for one stops,
/// so a line with words has to say which, or that nobody asks (false).
std::vector<json> scriptsOf(const json& line) {
    if (!line.contains("text_tw") && line.at("kind") != "bitmapfont" && hasWords(line))
        throw std::runtime_error("has words but no \"text_tw\"");
    if (!line.contains("text_tw") || line["text_tw"] == false) return {line};
    json other = line;
    other["name"] = suffixed(line.at("name"), "_tw");
    other["text"] = line.at("text_tw");
    return {line, other};
}

}  // namespace

std::vector<Entry> expand(const json& line) {
    std::vector<Entry> entries;
    std::vector<json> pictures;
    for (const json& frame : framesOf(line))
        for (const json& state : statesOf(frame))
            for (const json& script : scriptsOf(state))
                for (const json& crop : cropsOf(script)) pictures.push_back(crop);
    for (json& picture : pictures) {
        Entry entry;
        entry.kind = picture.at("kind");
        entry.scale = picture.value("scale", 2.0);
        entry.picture.name = picture.at("name");
        if (picture.contains("size")) {
            entry.picture.width = picture["size"].at(0);
            entry.picture.height = picture["size"].at(1);
        }
        entry.picture.params = std::move(picture);
        entries.push_back(std::move(entry));
    }
    return entries;
}

std::vector<Entry> readList(const std::filesystem::path& file) {
    std::vector<Entry> entries;
    std::string at = "its form";
    try {
        std::ifstream in(file);
        for (const json& line : json::parse(in)) {
            at = line.value("name", "a line without a name");
            for (Entry& entry : expand(line)) entries.push_back(std::move(entry));
        }
    } catch (const std::exception& error) {
        throw std::runtime_error(file.string() + ": " + at + ": " + error.what());
    }
    return entries;
}

}  // namespace art
