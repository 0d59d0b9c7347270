#pragma once

#include <functional>

#include "ui/Ui.h"

namespace shanhe {

class StoreScene;

/// The draws of one kind: on the left for yuanbao, with one free at times, on the right for tickets.
class StoreDrawLayer : public Layer {
 public:
    enum Type { typeCard = 1, typeSkill = 2 };
    struct Offer;

    StoreDrawLayer(StoreScene& store, Type type, std::function<void()> callback);

 private:
    void addYuanbaoPlate();
    void addTicketPlate();
    Button& addDraw(Node& plate, float x, const char* title, const char* name);
    /// The icon and number of a price, below a draw's button.
    Group& addPrice(Node& plate, float x, const char* icon, int price);
    void showFreeDraw();
    void showTickets();
    void slideOut();

    StoreScene& store_;
    const Offer& offer_;
    const std::function<void()> callback_;
    NineSlice& left_;
    NineSlice& right_;
    Label* countdown_ = nullptr;
    Group* price_ = nullptr;
    Sprite* dot_ = nullptr;
    Label* tickets_ = nullptr;
};

}  // namespace shanhe
