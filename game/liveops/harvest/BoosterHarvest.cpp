/*
 * Counts destroyed pieces of the target kind as harvest progress and answers what the active cell
 * needs. A candy goes at once into the stored progress or, once the week is over, under a separate
 * key until the next week has begun. ForgetLastWeeksCandies has to run before AddEarlyCandies,
 * because it reads that key and AddEarlyCandies deletes it. The session count lives only in memory
 * beside the stored values.
 */
#include "game/liveops/harvest/BoosterHarvest.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/core/items/AllEvents.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/liveops/harvest/BoosterHarvestStartCheck.h"
#include "game/liveops/harvest/HarveshProgress.h"
#include "game/liveops/harvest/HarvestTrack.h"

REGISTER(BoosterHarvest);

namespace {

constexpr char kCandiesOfNextWeek[] = "HarvestOfNextWeek";

void CountCandies(std::string_view key, int candies) { MyDB::SETDATA(key, MyDB::GetIntData(key) + candies); }

int ActiveHarvestCell() { return MyDB::GetIntData(DBKeys::HarvestActiveCellID); }

}  // namespace

void BoosterHarvest::OnCreated() {
  Instance = this;
  BridgeSignals::OnPieceDestroyed.Add(this, &BoosterHarvest::IncreaseScore);
  BridgeSignals::OnProgressReset.Add(this, &BoosterHarvest::ResetState);
  HarvestTrack::RegisterProducts(this);
}

void BoosterHarvest::OnStart() { InGameEventsHandler::Instance->AddEarningsSource(AllEvents::Booster_Harvest, this); }

bool BoosterHarvest::IsEventActive() {
  return MyDB::GetStringData(DBKeys::HarvestActiveStatus) == EnumName(ActiveStatus::Yes) &&
         !HarveshProgress::IsEventOver() && CheckEventActivateDeActivate::IsEventUnlockedAndActive(EventName);
}

void BoosterHarvest::IncreaseScore(DropItemType dropType) {
  if (dropType != target || !IsEventActive()) return;
  if (!HarvestTrack::IsWeekOver()) {
    CountCandies(DBKeys::HarvestCurrentProgress, 1);
  } else {
    // The first candy after the week's end still finds the old week's session count. With 5 old
    // candies the count drops to 0 here and ends at 1. This must come before CountCandies, which
    // makes the stored value nonzero.
    if (MyDB::GetIntData(kCandiesOfNextWeek) == 0) currentCollectedAmount = 0;
    CountCandies(kCandiesOfNextWeek, 1);
  }
  ++currentCollectedAmount;
}

int BoosterHarvest::SessionCollectedAmount() const {
  // With the week over and no early candy stored, the session count still belongs to the old week,
  // so 0 is returned.
  const bool isOfPastWeek = HarvestTrack::IsWeekOver() && MyDB::GetIntData(kCandiesOfNextWeek) == 0;
  return IsEventActive() && !isOfPastWeek ? currentCollectedAmount : 0;
}

void BoosterHarvest::ForgetLastWeeksCandies() {
  // If early candies are stored, IncreaseScore has already restarted the count for the new week,
  // and it must be kept.
  if (MyDB::GetIntData(kCandiesOfNextWeek) == 0) currentCollectedAmount = 0;
}

void BoosterHarvest::AddEarlyCandies() {
  // While the old week is still the stored one, the candies stay apart, or they would count
  // towards the wrong week. Deleting the key below keeps a second call from adding them again.
  if (!MyDB::HasKey(kCandiesOfNextWeek) || HarvestTrack::IsWeekOver()) return;
  CountCandies(DBKeys::HarvestCurrentProgress, MyDB::GetIntData(kCandiesOfNextWeek));
  SPrefs::DeleteKey(kCandiesOfNextWeek);
}

bool BoosterHarvest::CanOpenFirstTime() {
  return MyDB::GetIntData(DBKeys::BoosterHarvestFirstTimePlay) == 0 && ActiveHarvestCell() <= 1 &&
         BoosterHarvestStartCheck::ReachedLevel();
}

int BoosterHarvest::HarvestTargetAmount(int step) {
  const auto table = HarvestDataFile::Load();
  if (!table) return kNoTable;
  // A negative step reads the first cell. In a table of 10 cells, step 9 is the last one and step
  // 10 gives kPastLastCell.
  const int cell = std::max(step, 0);
  return cell < std::ssize(table->MyHarvestData) ? table->MyHarvestData[cell]._RewardCellTarget() : kPastLastCell;
}

// The stored cell counts from 1 and the table from 0, so cell 3 reads entry 2.
int BoosterHarvest::CurrentTargetAmount() { return HarvestTargetAmount(ActiveHarvestCell() - 1); }

bool BoosterHarvest::CanCollectReward() {
  // The negative codes kNoTable and kPastLastCell are raised to 0, which any progress reaches.
  // Callers that need a real target must also check that CurrentTargetAmount is above 0.
  return std::max(MyDB::GetIntData(DBKeys::HarvestCurrentProgress), 0) >= std::max(CurrentTargetAmount(), 0);
}

std::string BoosterHarvest::CurrentTargetName() { return GameUtilities::GetNameFromDropType(target); }

EventGoalTarget BoosterHarvest::EventGoalTargetType() { return EventGoalTarget::BlueCandy; }

std::shared_ptr<const Sprite> BoosterHarvest::ProgressIcon() const { return Assets::Load<Sprite>("candy/blue"); }
