#pragma once

#include "nodes/Fluent.h"

namespace ink {

/// Shows the part of a picture that tells how far something has come.
class ProgressBar : public Fluent<ProgressBar> {
 public:
    enum class Way { leftToRight, bottomToTop };

    ProgressBar(Engine& engine, std::string_view picture, Way way = Way::leftToRight);

    /// 0 to 100.
    void setPercent(float percent) { percent_ = std::clamp(percent, 0.0f, 100.0f); }
    float percent() const { return percent_; }

 protected:
    void draw(Renderer& renderer, const Paint& paint) override;

 private:
    Frame frame_;
    Way way_;
    float percent_ = 0;
};

/// Fills a progress bar from where it is.
Tween percentTo(Seconds time, float percent);

}  // namespace ink
