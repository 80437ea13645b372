#pragma once

#include "game/liveops/common/ContestStartCheck.h"
#include "game/liveops/contests/league/StarLeagueController.h"

// The star league's button.
class StarLeagueEventStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<StarLeagueEventStartCheck> instance;
  static void DeleteOpenOnce();

  bool IsEventAvailable() const override;
  // Opens or shuts the gate of the stars.
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override;
  void DataLoadResult(bool isSuccess) override;
  void SetRankOnLevelScreen() override;

  void OnCreated() override;

 private:
  void ShowMainPopup() override;
  bool HasPoints() const override;
};
