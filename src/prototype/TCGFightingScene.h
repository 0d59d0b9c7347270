#pragma once

#include "prototype/tcgfightlayer.h"
#include "ui/Scene.h"

namespace shanhe {

/// The earlier battle client, beside the real one. Nothing leads here:
///
/// ```
/// client --scene TCGFightingScene --set battle=FILE
/// ```
///
/// FILE is a JSON list of a room's messages, "initok" first; without one a battle that lies beside this file is played.
class TCGFightingScene : public Scene {
 public:
    /// `params` may hold the room's first message as `initcmd`; what follows then comes from the server.
    TCGFightingScene(Game& game, const ink::Value& params);

    tcgfightlayer& playlayer() const { return *m_playlayer; }

 protected:
    void onEnter() override;
    void onExit() override;

 private:
    tcgfightlayer* m_playlayer;
};

}  // namespace shanhe
