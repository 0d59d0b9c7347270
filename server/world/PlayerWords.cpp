/*
 * Decides which texts players may use, and invents nicknames. isSound() looks at the encoding of a
 * whole value, isLine() at length and control characters, and judgeText() at rude words. isName()
 * puts the strictest rules together and asks judgeText() last.
 */
#include "server/world/PlayerWords.h"

#include <algorithm>

#include "base/Utf8.h"
#include "core/Words.h"
#include "server/world/Words.h"

namespace shanhe::server {
namespace {

// The number has two or three digits. Nothing here measures the result: to stay within the 10
// characters of isName(), both words together may have 7.
std::string invent(ink::Random& random) {
    const std::string first = anyOf("suggestedNames", random);
    return first + anyOf("suggestedTitles", random) + std::to_string(random.between(10, 999));
}

}  // namespace

std::string suggestNickname(World& world) {
    const auto taken = [&](const std::string& name) {
        return std::ranges::any_of(kServers,
                                   [&](const auto& server) { return world.players.isNameTaken(server.id, name); });
    };
    std::string name;
    // Asks every server, not just one, and ends only when a free name turns up, so the word lists
    // must offer far more names than are taken.
    do {
        name = invent(world.random);
    } while (taken(name));
    return name;
}

bool isSound(const Value& value) {
    if (value.isText()) return ink::utf8::isSound(value.str());
    bool sound = true;
    if (value.isTable()) {
        value.each([&](const Value::Key& key, const Value& entry) {
            // each() goes on to the end, but after the first broken text nothing more is checked.
            // Values that are neither text nor table count as sound.
            sound = sound && ink::utf8::isSound(key.text()) && isSound(entry);
        });
    }
    return sound;
}

bool isLine(std::string_view text, std::size_t longest) {
    // Counts characters, not bytes: 曹操 is 2 long, though it takes 6 bytes. An empty text passes.
    const auto characters = ink::utf8::characters(text);
    return characters.size() <= longest && std::ranges::none_of(characters, [](std::string_view character) {
               return ink::utf8::isControl(ink::utf8::codePoint(character));
           });
}

bool isName(const std::string& name) {
    constexpr std::size_t kLongest = 10;
    // Who goes by one of these speaks for the game; by "我" every reader knows himself.
    constexpr const char* kOfficial[] = {"系统", "系統", "官方", "客服", "管理员", "管理員"};
    const auto isOfficial = [&](const char* word) { return name.find(word) != std::string::npos; };
    // A name that the filter would alter is refused, not altered. The official words are forbidden
    // anywhere in it, but 我 only as the whole name: 我是谁 may pass.
    return !name.empty() && ink::utf8::length(name) <= kLongest && filter_spec_chars(name) == name && name != "我" &&
           std::ranges::none_of(kOfficial, isOfficial) && judgeText(name)["accepted"];
}

Value judgeText(const std::string& text) {
    // Only what is never part of harmless words: 去死 would forbid 上去死守, 操你 greeting 曹操.
    constexpr const char* kRude[] = {"混蛋",   "白痴",    "白癡",   "傻瓜",   "傻逼",   "傻b",    "煞笔",   "煞筆",
                                     "王八蛋", "他妈的",  "他媽的", "操你妈", "操你媽", "草你妈", "草你媽", "草泥马",
                                     "草泥馬", "去你妈",  "去你媽", "去死吧", "滚蛋",   "滾蛋",   "贱人",   "賤人",
                                     "婊子",   "杂种",    "雜種",   "畜生",   "脑残",   "腦殘",   "智障",   "弱智",
                                     "蠢货",   "蠢貨",    "蠢猪",   "蠢豬",   "狗东西", "狗東西", "死全家", "fuck",
                                     "bitch",  "asshole", "外挂",   "外掛",   "代练",   "代練"};
    // The list is searched in small letters, so its entries must be written small: 傻B is found as
    // 傻b.
    const std::string small = lower(text);
    auto reasons = Value::list();
    for (const std::string word : kRude) {
        // Goes through the whole list, so a text with 混蛋 and 滚蛋 gets two reasons.
        if (small.find(word) != std::string::npos) reasons.add(words("rude").text() + word);
    }
    const bool accepted = reasons.empty();
    return Value::map({{"accepted", accepted}, {"reasons", std::move(reasons)}});
}

}  // namespace shanhe::server
