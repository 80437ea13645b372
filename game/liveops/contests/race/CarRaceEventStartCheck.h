#pragma once

#include "game/liveops/common/ContestStartCheck.h"
#include "game/liveops/contests/race/CarRaceController.h"

// Controls the car race's button on the main screen.
class CarRaceEventStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<CarRaceEventStartCheck> instance;

  bool IsEventAvailable() const override;
  void InitEventUIButton() override {}
  bool IsClaimAvailable() const override;
  // True if the player can start a race, and has not seen the invitation yet.
  bool IsCarRaceReadyToStart() const;
  bool IsToBeShown() const override { return IsCarRaceReadyToStart() || IsCarRaceRewardReadyToCollect(); }
  // Updates the race, and returns true if the player has a prize to claim.
  bool IsCarRaceRewardReadyToCollect() const;
  void DataLoadResult(bool isSuccess) override;
  void SetRankOnLevelScreen() override;

  void OnCreated() override;

 private:
  void ShowMainPopup() override;
};
