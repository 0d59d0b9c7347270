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

 private:
    const char* const stage_;
};

}  // namespace shanhe
