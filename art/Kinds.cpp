#include "kinds/Families.h"
#include "kinds/Portrait.h"

#include <vector>

namespace art {

std::span<const Kind> kinds() {
    static const std::vector<Kind> all = [] {
        std::vector<Kind> joined;
        for (auto family : {panelKinds, buttonKinds, iconKinds, captionKinds, brushworkKinds,
                            effectKinds, sceneryKinds, stackKinds, frameKinds, tokenKinds, medalKinds, portraitKinds})
            for (const Kind& kind : family()) joined.push_back(kind);
        return joined;
    }();
    return all;
}

}  // namespace art
