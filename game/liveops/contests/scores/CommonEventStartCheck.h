#pragma once

#include "game/liveops/common/ContestStartCheck.h"
#include "game/liveops/contests/scores/CommonEventController.h"

// Controls the button of the spring season or blast fever on the main screen.
class CommonEventStartCheck : public ContestStartCheck {
 public:
  static void Describe(Description<CommonEventStartCheck>& type);
  // Returns null outside the main scene.
  static CommonEventStartCheck* Of(CommonEventController::EventType type);

  bool IsEventAvailable() const override { return IsRunning(); }
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override { return ActiveEventClass().CheckIsClaimRewardAvalible(); }
  // True if the player can join the contest, and has not seen the invitation yet.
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
