/*
 * Holds the sheets that reveals play from: StoreScene adds this node on entry, to spread the
 * loading over frames, and ResultLayer adds one that it completes at once.
 */
#include "store/reveal/RevealSheets.h"

#include "scene/Engine.h"

namespace shanhe {

RevealSheets::RevealSheets(ink::Engine& engine)
    : Fluent(engine),
      sheets_(engine.sheets,
              {"jueshi_saoguang", "card_block_suipian", "jinengsaoguang_bai", "jinengsaoguang_cheng",
               "xiaokaguang_chuanqinew", "xiaokaguang_jueshi", "xiaokaguang_xiyounew", "xiaojineng_chuanqi",
               "xiaojineng_jueshi", "xiaojineng_xiyou", "store_take_blu", "store_take_ylo", "storeScene1",
               "storeScene2", "storeScene3", "storeScene4", "storeScene5"}) {
    every(ink::Seconds(0), [this] { sheets_.loadNext(); });
}

// Blocks until the last sheet has been read.
void RevealSheets::complete() {
    while (!sheets_.isComplete()) sheets_.loadNext();
}

}  // namespace shanhe
