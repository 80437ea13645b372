#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

enum class EventGoalTarget;

// Counts the blue candies that levels bring for the active cell of the week's track. Each candy is stored at once, so a
// lost level costs none.
class BoosterHarvest final : public Component, public I_LevelEarnings {
 public:
  static constexpr char EventName[] = "BoosterHarvestEvent";
  static constexpr char harvestDataFilePath[] = "Test/HarvestDataFile";
  static constexpr DropItemType target = DropItemType::BlueColor;
  static constexpr int kNoTable = -1;
  static constexpr int kPastLastCell = -2;

  static inline Ref<BoosterHarvest> Instance;
  static void Describe(Description<BoosterHarvest>& /*type*/) {}

  static bool IsEventActive();
  static bool CanOpenFirstTime();
  // Returns how many candies a cell needs, kNoTable or kPastLastCell. `step` is the cell, counted from 0.
  static int HarvestTargetAmount(int step);
  static int CurrentTargetAmount();
  // True if the active cell is full, and also if it has no target.
  static bool CanCollectReward();
  static std::string CurrentTargetName();
  static EventGoalTarget EventGoalTargetType();
  static DropItemType EventTarget() { return target; }

  void IncreaseScore(DropItemType dropType);
  // Returns how many candies the running or last level has brought for the present week.
  int SessionCollectedAmount() const;
  // Call this when a new week begins. SessionCollectedAmount then leaves out the candies of the last week.
  void ForgetLastWeeksCandies();
  // Adds the candies that levels have brought since the last week ended. They are kept apart until the next week
  // begins, which usually happens on the main screen.
  static void AddEarlyCandies();
  void ResetState() { currentCollectedAmount = 0; }

  int PendingProgress() const override { return SessionCollectedAmount(); }
  bool OutlastsALoss() const override { return true; }
  std::optional<DropItemType> CountedPiece() const override { return target; }
  std::shared_ptr<const Sprite> ProgressIcon() const override;

  void OnCreated() override;
  void OnStart() override;

 private:
  int currentCollectedAmount = 0;
};
