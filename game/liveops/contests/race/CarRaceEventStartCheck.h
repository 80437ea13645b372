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
  bool HasOutcome() const override;
  bool IsInviting() const override;
  void DataLoadResult(bool isSuccess) override;
  void SetRankOnLevelScreen() override;

  void OnCreated() override;

 private:
  void ShowMainPopup() override;
  bool HasUnseenOutcome() const override;
};
