#pragma once

#include "game/liveops/common/ContestStartCheck.h"
#include "game/liveops/contests/scores/CommonEventController.h"

// The button of the spring season or of blast fever. Field: eventType.
class CommonEventStartCheck : public ContestStartCheck {
 public:
  static void Describe(Description<CommonEventStartCheck>& type);
  // None outside the main scene.
  static CommonEventStartCheck* Of(CommonEventController::EventType type);

  bool IsEventAvailable() const override { return IsRunning(); }
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override { return ActiveEventClass().CheckIsClaimRewardAvalible(); }
  // The event can be begun, and the player has not seen it yet.
  bool IsEventReadyToStart() const;
  bool IsToBeShown() const override { return IsEventReadyToStart() || IsClaimAvailable(); }
  void DataLoadResult(bool isSuccess) override;
  void SetRankOnLevelScreen() override;
  void UpdateRank();

 private:
  CommonEventController& ActiveEventClass() const { return CommonEventController::Of(eventType); }
  void ShowMainPopup() override;
  bool HasPoints() const override;

  CommonEventController::EventType eventType{};
};

class SpringSeasonStartCheck final : public CommonEventStartCheck {};
class BlastFeverStartCheck final : public CommonEventStartCheck {};
