#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Value.h"
#include "ui/Button.h"
#include "ui/Layer.h"

namespace shanhe {

/// A small menu that unfolds from a button and folds back when an entry, or later anything else, is touched.
class FilterMenu : public Layer {
 public:
    enum class Set {
        kingdom = 1,
        star,
        quality,  ///< by CardRules::color
        rarity,
        team,
        skillLevel,
        skillClass,
        trigger,  ///< by the word that stands in a skill's `t`
        oneClick,
    };
    enum class Unfolds { down, up };

    struct Choice {
        std::string text;
        /// A number, or a trigger's word. Nil for "all": 0 is a value like any other.
        ink::Value klass;

        bool isAll() const { return klass.isNil(); }
        /// Whether something with this property passes the filter.
        template <typename Property>
        bool lets(const Property& property) const {
            return isAll() || klass == ink::Value(property);
        }
    };
    /// Runs once the menu has gone, so that it may open another one.
    using OnChoice = std::function<void(const Choice& choice)>;

    /// `from` is the middle of the button that opened it.
    FilterMenu(Game& game, Set set, ink::Vec2 from, Unfolds way, OnChoice picked);

    void removeSelf() override { fold({}); }

 private:
    void addEntries();
    void fold(std::function<void()> done);
    /// A button at the screen's edge moves its menu inwards.
    ink::Vec2 onScreen(ink::Vec2 from) const;
    ink::Vec2 firstRow(std::size_t entry) const;

    const Set set_;
    const ink::Vec2 from_;
    const float sign_;
    const OnChoice picked_;
    std::vector<Button*> buttons_;
    bool folding_ = false;
};

}  // namespace shanhe
