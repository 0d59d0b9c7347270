#pragma once

#include "tutorial/FeatureScene.h"
#include "ui/Ui.h"

namespace shanhe {

/// The hall in which players fight each other live. Its doors lead to pages over it, and whoever comes from a match
/// finds the page from which he went there.
class ArenaScene : public FeatureScene {
 public:
    enum Mode { kNone, kRanked, kChampionship, kSparring, kFirstSteps };

    /// `idxPvp` is the mode to open at once, `resultdata` what the last match brought.
    ArenaScene(Game& game, const Value& params);

    Value getSceneData() const override;

 protected:
    void layOut() override;
    void onTutEventHandler(const Value& event) override;

 private:
    void arrive(const Value& championship);
    void addDoors(const Value& championship);
    void addDoor(Mode mode, const std::string& times);
    void addBadges();

    void choose(int mode);
    void enterChampionship();
    /// The championship's page goes when a stage is over.
    bool closeChampionship();
    void ask(const std::string& request, std::function<void(const Value& data)> done);
    template <typename Panel>
    void open(const Value& data);
    void closePanel();
    /// The door that he came for has a lesson for him.
    bool isSentToLearn() const;
    /// The last match brought a new level.
    bool hasRisen() const { return result_["lvl0"].toInt() < result_["lvl1"].toInt(); }

    int mode_;
    Value result_;
    Group* hall_ = nullptr;
    std::array<Ref<Button>, 4> doors_;
    Ref<Layer> panel_;
    bool arrived_ = false;
};

/// When the championship is held: {rangetime, starttime, endtime}. Nothing for one without a time.
std::string championshipTimes(const Game& game, const Value& championship);

}  // namespace shanhe
