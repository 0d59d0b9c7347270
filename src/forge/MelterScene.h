#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "forge/Workshop.h"

namespace shanhe {

/// The melting room: everybody throws tokens into one of two furnaces, and every minute one of them wins.
class MelterScene : public Workshop {
 public:
    MelterScene(Game& game, const ink::Value& params);

    ink::Value getSceneData() const override;

 protected:
    void furnish() override;
    void goBack() override;

 private:
    void addFurnace(int number);
    void addBoards();
    void stake(int furnace);
    void count();
    void show(const ink::Value& message);
    void getRecord();
    void getRank();

    std::optional<std::int64_t> endtime_;
    std::array<ink::Node*, 2> furnaces_{};
    ink::Label* countdown_ = nullptr;
    WallBoard* record_ = nullptr;
    WallBoard* lucky_ = nullptr;
    ink::Ref<Layer> picker_;
};

}  // namespace shanhe
