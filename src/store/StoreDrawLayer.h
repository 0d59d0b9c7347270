#pragma once

#include <functional>

#include "core/PushCenter.h"
#include "store/DrawPrice.h"
#include "ui/Countdown.h"
#include "ui/Ui.h"
#include "widgets/Page.h"

namespace shanhe {

class StoreScene;

/// The draws of one kind: on the left for yuanbao, with one free at times, on the right for tickets.
class StoreDrawLayer : public Page {
 public:
    enum Type { typeCard = 1, typeSkill = 2 };
    struct Offer;

    StoreDrawLayer(StoreScene& store, Type type, std::function<void()> callback);

    /// After a draw, which may have been the free one.
    void showFreeDraw();

 private:
    void addYuanbaoPlate();
    void addTicketPlate();
    Button& addDraw(Node& plate, float y, const char* title, const char* name);
    DrawPrice priceOf(const char* name) const;
    void addPromise(Node& plate, const char* key);
    void showTickets();
    void slideOut();

    StoreScene& store_;
    const Offer& offer_;
    NineSlice& left_;
    NineSlice& right_;
    /// Tells when the next free draw is due.
    Sprite* wait_ = nullptr;
    Sprite* hourglass_ = nullptr;
    Countdown* countdown_ = nullptr;
    Button* single_ = nullptr;
    Group* price_ = nullptr;
    Sprite* dot_ = nullptr;
    Label* tickets_ = nullptr;
    EventListener news_;
};

}  // namespace shanhe
