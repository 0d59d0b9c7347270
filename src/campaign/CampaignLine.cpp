/*
 * Keeps one constant record for each line of the campaign, so that screens read rooms, progress
 * and rules through it and needn't branch by line.
 */
#include "campaign/CampaignLine.h"

#include <algorithm>

namespace shanhe {
namespace {

// Rows stand in the order of Tab, because of() picks them by position.
constexpr CampaignLine kLines[] = {
    {CampaignLine::kNormal, "fubenroom", &Campaign::fuben, &StageBonusRules::fuben, "fuben", "jiqiao"},
    {CampaignLine::kElite, "jyfubenroom", &Campaign::jyfuben, &StageBonusRules::jyfuben, "jingying", "jyjiqiao"},
    {CampaignLine::kStrategy, "zwfubenroom", &Campaign::zwfuben, &StageBonusRules::zwfuben, "fuben", "zwjiqiao"},
};
constexpr CampaignLine kPrologue{
    CampaignLine::kNormal, "tutfubenroom", &Campaign::tutfuben, &StageBonusRules::tutfuben, "tutor", "jiqiao", true};

}  // namespace

const CampaignLine& CampaignLine::of(int tab) {
    // A tab out of range goes to the nearer end: 0 gives the normal line, 7 the strategy line.
    return kLines[std::clamp(tab, 1, 3) - 1];
}

const CampaignLine& CampaignLine::prologue() {
    return kPrologue;
}

std::string stageName(int dg, int xg) {
    return std::to_string(dg) + "-" + std::to_string(xg);
}

}  // namespace shanhe
