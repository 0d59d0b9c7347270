#pragma once

#include "nodes/ProgressBar.h"
#include "prototype/tcgobj.h"
#include "ui/HeldSheets.h"
#include "ui/Spark.h"

namespace shanhe {

/// Covers the board while the battle's sheets are read, one a frame.
class loadinglayer : public tcgobj {
 public:
    /// `callback` comes with the last sheet, before this fades.
    loadinglayer(Game& game, HeldSheets& plists, std::function<void()> callback);

 private:
    void runProgress();
    void loadNext();

    HeldSheets& plists;
    const std::function<void()> m_callback;
    ink::Timer frames_;
    ink::ProgressBar* progressPlayerLayout = nullptr;
    ink::Ref<Spark> runner_;
};

}  // namespace shanhe
