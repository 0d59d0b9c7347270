#pragma once

#include "widgets/ToolPage.h"

namespace shanhe {

/// A stage of the weekly championship. The server knows who looks at it.
class ChampionshipPanel : public ToolPage {
 public:
    /// `stage` is the name that its requests begin with, such as "pvpscore".
    ChampionshipPanel(Game& game, const char* stage, std::string page, std::function<void()> back);

    void removeSelf() override;

 protected:
    Tool rewards();
    Tool ranks();

    /// Opens a box over the page. Every game makes the page anew, while the box stays: it must not refer to the page.
    template <typename Box, typename... Args>
    Box& open(Args&&... args) {
        auto& box = ownScene().template add<Box>(game, std::forward<Args>(args)...);
        box.setOrder(zorder::kPopup - 1);
        return box;
    }

 private:
    const char* const stage_;
};

}  // namespace shanhe
