/*
 * Maps the achievement content and the player's stored records to named fields, checks the
 * content's terms, targets and prizes, and works out which tier can be claimed. ClaimedInARow
 * picks the one candidate tier from the claim flags, and the two reach queries test it against the
 * content and the counter.
 */
#include "game/liveops/achievements/AchievementData.h"

#include <algorithm>

#include "engine/app/ContentCheck.h"
#include "engine/files/Assets.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Description.h"
#include "engine/objects/Reading.h"
#include "game/shell/localisation/TermStore.h"

CHECK_CONTENT("collections/Achievements", AchievementData);

namespace {

const ContentRule kAchievementsCanBeReached([](Reading& faults) {
  const Json::Node file = ContentFiles::ReadJson("collections/Achievements.json");
  for (const Json::Node& achievement : file["achievemtCellDatas"]) {
    for (const char* const term : {"header", "description"}) TermStore::Get().CheckTerm(achievement[term], faults);
    for (const Json::Node& tier : achievement["achievementTargetDatas"]) {
      // A target of 0 would be met by an untouched counter, so the tier could be claimed with
      // nothing done.
      if (tier["targetAmount"].Int() < 1) faults.Complain(tier, "the tier needs a \"targetAmount\" of 1 or more");
      if (tier["rewardData"]["amount"].Int() < 1) {
        faults.Complain(tier, R"(the tier needs a prize, such as "rewardData": { "itemType": "Coin", "amount": 30 })");
      }
    }
  }
});

}  // namespace

void AchievementTargetData::Describe(Description<AchievementTargetData>& type) {
  type.Field("targetAmount", &AchievementTargetData::targetAmount)
      .Field("rewardData", &AchievementTargetData::rewardData);
}

void AchievemtCellData::Describe(Description<AchievemtCellData>& type) {
  type.Field("type", &AchievemtCellData::type)
      .Field("header", &AchievemtCellData::header)
      .Field("description", &AchievemtCellData::description)
      .Field("achievementTargetDatas", &AchievemtCellData::achievementTargetDatas);
}

void AchievementData::Describe(Description<AchievementData>& type) {
  type.Field("achievemtCellDatas", &AchievementData::achievemtCellDatas);
}

void AchivementProgressData::Describe(Description<AchivementProgressData>& type) {
  type.Field("type", &AchivementProgressData::type)
      .Field("CurrentProgress", &AchivementProgressData::CurrentProgress)
      .Field("Claimed", &AchivementProgressData::Claimed);
}

void AchievementProgressClass::Describe(Description<AchievementProgressClass>& type) {
  type.Field("StartDate", &AchievementProgressClass::StartDate)
      .Field("achivementProgressDatas", &AchievementProgressClass::achivementProgressDatas);
}

// With no false flag the search stops at end(), so the result is the size. {true, false, true}
// gives 1.
int AchivementProgressData::ClaimedInARow() const {
  return int(std::find(Claimed.begin(), Claimed.end(), false) - Claimed.begin());
}

// Searches from the back. The distance from the match to rend() is its index plus 1: {true, false,
// true} gives 3 - 1 = 2, and no match gives 0 - 1 = -1.
int AchivementProgressData::LastClaimed() const {
  return int(Claimed.rend() - std::find(Claimed.rbegin(), Claimed.rend(), true)) - 1;
}

// The flags and the content can differ in length, so the smaller size is the bound. It has to be
// tested before the target is indexed: with 3 of 3 tiers claimed, ClaimedInARow() is 3.
bool AchivementProgressData::IsReachedAndUnclaimed(const AchievemtCellData& data, int tier) const {
  return tier == ClaimedInARow() && tier < std::min(data.TierCount(), int(Claimed.size())) &&
         CurrentProgress >= data.achievementTargetDatas[tier].targetAmount;
}

int AchivementProgressData::FirstReachedAndUnclaimed(const AchievemtCellData& data) const {
  return IsReachedAndUnclaimed(data, ClaimedInARow()) ? ClaimedInARow() : -1;
}
