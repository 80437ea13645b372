#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

enum class EventGoalTarget;

// Counts blue candies towards the active cell of the week's track. They are stored at once, and outlast a loss.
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
  // The step counts from 0.
  static int HarvestTargetAmount(int step);
  static int CurrentTargetAmount();
  // Whether rewards can be collected; also true when there is no target.
  static bool CanCollectReward();
  static std::string CurrentTargetName();
  static EventGoalTarget EventGoalTargetType();
  static DropItemType EventTarget() { return target; }

  void IncreaseScore(DropItemType dropType);
  // In the last level, for the week that runs now.
  int SessionCollectedAmount() const;
  void BeginWeek();
  // A week begins only at home. What levels have brought for it before counts from then on.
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
