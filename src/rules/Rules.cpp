/*
 * Loads the tables, builds the rule objects from them and reports what is wrong in one go.
 * RuleTables comes first and owns the files' contents; the members are then made from it, the
 * skill rules before the card rules and both before the guild hero's. References between tables
 * are checked last.
 */
#include "rules/Rules.h"

#include <map>
#include <memory>
#include <stdexcept>

#include "core/Config.h"
#include "rules/TableCheck.h"
#include "rules/TableReader.h"

namespace shanhe {

struct RuleTables {
    explicit RuleTables(const ink::Files& files) {
        for (const char* name :
             {"activityconf",     "bangpaiconf",    "cardconf",     "cards_art",         "chuchuconf",
              "constant",         "dialytaskconf",  "equpconf",     "friendtaskconf",    "fubenbonusconf",
              "jyfubenbonusconf", "maintaskconf",   "medalconf",    "medaltaskconf",     "newteachtalk",
              "pvpfinalbonus",    "pvpfinalconf",   "pvprankbonus", "pvprankconf",       "pvptrainconf",
              "skillconf",        "tokenconf",      "ttbonus",      "tutfubenbonusconf", "userconstconf",
              "viptequanconf",    "yuanzhengbonus", "yunyouconf",   "shouweiconf",       "zhunbeiconf",
              "zwfubenbonusconf"}) {
            // Each table gets the same fault list, so reading goes on past a bad table.
            tables.try_emplace(name, files, name, faults);
        }
    }

    const TableFile& operator[](std::string_view name) const {
        const auto found = tables.find(name);
        // A table has to be in the list above before anything can ask for it.
        if (found == tables.end()) throw std::out_of_range("no table " + std::string(name));
        return found->second;
    }

    // Declared before the tables because they are constructed with it.
    TableFaults faults;
    std::map<std::string, TableFile, std::less<>> tables;
};

Rules::Rules(const ink::Files& files, const std::vector<std::string>& settings)
    : tables_(std::make_unique<RuleTables>(files)),
      constant((*tables_)["constant"], Config(files, settings).flag("switches.armyGroup")),
      skill((*tables_)["skillconf"]),
      card((*tables_)["cardconf"], (*tables_)["userconstconf"], (*tables_)["cards_art"], skill),
      equp((*tables_)["equpconf"]),
      token((*tables_)["tokenconf"]),
      medal((*tables_)["medalconf"]),
      userconf(constant),
      bpherologic((*tables_)["constant"], card, skill),
      stages{StageLine((*tables_)["fubenbonusconf"]), StageLine((*tables_)["jyfubenbonusconf"]),
             StageLine((*tables_)["zwfubenbonusconf"]), StageLine((*tables_)["tutfubenbonusconf"])} {
    // Has to wait for the constructor's body, since the check looks at the finished rules through
    // *this.
    for (const auto& [name, table] : tables_->tables) checkReferences(table, *this);
    if (!tables_->faults.empty()) throw TableError(tables_->faults);
}

Rules::~Rules() = default;

void Rules::reload(const ink::Files& files, const std::vector<std::string>& settings) {
    // A trial run: a faulty table throws here, while the present rules are still whole.
    static_cast<void>(Rules(files, settings));
    std::destroy_at(this);
    // Rebuilt in place because the const members can't be assigned; the object keeps its address.
    std::construct_at(this, files, settings);
}

const Value& Rules::table(std::string_view name) const {
    return (*tables_)[name].value();
}

}  // namespace shanhe
