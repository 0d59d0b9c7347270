#pragma once

#include <functional>

#include "nodes/TableView.h"

namespace shanhe {

/// The map's chapters from left to right. What is painted below them moves along.
class ChapterList : public ink::Fluent<ChapterList, ink::TableView> {
 public:
    ChapterList(ink::Engine& engine, ink::Size size) : Fluent(engine, size, ink::Way::horizontal) {}

    ChapterList& onMoved(std::function<void(float x)> callback) { return moved_ = std::move(callback), *this; }

 protected:
    void onScrolled() override {
        TableView::onScrolled();
        if (moved_) moved_(offset().x);
    }

 private:
    std::function<void(float)> moved_;
};

}  // namespace shanhe
