#pragma once

#include "game/liveops/common/ContestStartCheck.h"
#include "game/liveops/contests/race/CarRaceController.h"

// The car race's button.
class CarRaceEventStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<CarRaceEventStartCheck> instance;

  bool IsEventAvailable() const override;
  void InitEventUIButton() override {}
  bool IsClaimAvailable() const override;
  // One can be begun, and the player has not seen it yet.
  bool IsCarRaceReadyToStart() const;
  bool IsToBeShown() const override { return IsCarRaceReadyToStart() || IsCarRaceRewardReadyToCollect(); }
  // Brings the racers up to date.
  bool IsCarRaceRewardReadyToCollect() const;
  void DataLoadResult(bool isSuccess) override;
  void SetRankOnLevelScreen() override;

  void OnCreated() override;

 private:
  void ShowMainPopup() override;
};
