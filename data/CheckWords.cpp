// Fails the build on words in the code, which no translation reaches, and on keys that no file of texts has or that
// stand there twice.
//   check_words SOURCES TEXTS
// A key that the code puts together can't be looked up here: it shows "?" on the screen and a line in the log.

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>
#include <sstream>
#include <string>

namespace {

namespace fs = std::filesystem;

/// No player comes here, or each name is written as its own people write it.
const std::regex kFreeFiles("(gallery|bench)/.*|rules/Describe.cpp|login/AreaCodes.h");

/// What a server compares or gets, who speaks in the player's own chats, the names of the game and its languages, and
/// numerals.
const std::regex kFreeWords(
    "关服公告|Sorvane直播|暂无|我|山河一局|繁體中文|简体中文|(零|一|二|三|四|五|六|七|八|九|十|百|千|万|亿)+");

/// Errors, the log, and what the channels' services are told.
const std::regex kUnread("throw |log::|[rR]eport");

/// `text("key")` and `text(many ? "one" : "other")`. A value's own `text("0")` says what it reads as when it's empty.
const std::regex kAsksText(
    R"re((\bget(Markup|Language)|(^|[^\w.])text|\b(?!config|err|row)\w+\.text)\(([^()]*[?:] )?$)re");

std::string contentOf(const fs::path& file) {
    std::stringstream text;
    text << std::ifstream(file).rdbuf();
    return std::move(text).str();
}

/// Of the three bytes of a Chinese character, the first is one of these; those of Chinese punctuation aren't.
bool isChinese(const std::string& text) {
    return std::ranges::any_of(text, [](unsigned char byte) { return byte >= 0xE4 && byte <= 0xE9; });
}

class Check {
 public:
    explicit Check(const fs::path& texts) {
        for (const auto& file : fs::directory_iterator(texts)) {
            try {
                // The game has one table of them all: of two texts it would show one.
                const nlohmann::json table = nlohmann::json::parse(
                    contentOf(file), [&](int, nlohmann::json::parse_event_t event, const nlohmann::json& key) {
                        if (event == nlohmann::json::parse_event_t::key && !keys_.insert(key).second) {
                            std::cerr << file.path().string() << ": error: data/text has the key " << key << " twice\n";
                            ++faults;
                        }
                        return true;
                    });
            } catch (const nlohmann::json::exception& error) {
                std::cerr << file.path().string() << ": error: " << error.what() << '\n';
                std::exit(1);
            }
        }
    }

    void read(const fs::path& file) {
        const std::string code = contentOf(file);
        std::string statement;  // up to here, without what its literals say
        for (std::size_t at = 0; at < code.size(); ++at) {
            if (code.compare(at, 2, "//") == 0) at = std::min(code.find('\n', at), code.size() - 1);
            if (code[at] == ';') statement.clear();
            if (code[at] != '"') {
                statement += code[at];
                continue;
            }
            const std::size_t first = ++at;
            while (code[at] != '"') at += code[at] == '\\' ? 2 : 1;
            const std::string literal = code.substr(first, at - first);
            const char next = code[code.find_first_not_of(" \n", at + 1)];
            const auto fail = [&](const char* why) {
                const auto line = std::count(code.data(), &code[first], '\n') + 1;
                std::cerr << file.string() << ':' << line << ": error: \"" << literal << "\" " << why << '\n';
                ++faults;
            };
            if (isChinese(literal) && !std::regex_match(literal, kFreeWords) && !std::regex_search(statement, kUnread))
                fail("belongs in data/text");
            if (std::string("),:").find(next) != std::string::npos && !keys_.contains(literal) && asksText(statement))
                fail("is no key of data/text");
            statement += "\"\"";
        }
    }

    int faults = 0;

 private:
    static bool asksText(const std::string& statement) {
        const std::size_t end = std::min<std::size_t>(statement.size(), 100);
        return std::regex_search(statement.end() - static_cast<std::ptrdiff_t>(end), statement.end(), kAsksText);
    }

    std::set<std::string> keys_;
};

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) return std::cerr << "check_words SOURCES TEXTS\n", 2;
    Check check(arguments[2]);
    for (const auto& entry : fs::recursive_directory_iterator(arguments[1])) {
        const std::string file = entry.path().lexically_relative(arguments[1]);
        if ((file.ends_with(".cpp") || file.ends_with(".h")) && !std::regex_match(file, kFreeFiles))
            check.read(entry.path());
    }
    return check.faults > 0;
}
