#pragma once

#include "game/liveops/common/ContestStartCheck.h"
#include "game/liveops/contests/league/StarLeagueController.h"

// Controls the star league's button on the main screen.
class StarLeagueEventStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<StarLeagueEventStartCheck> instance;
  static void DeleteOpenOnce();

  bool IsEventAvailable() const override;
  // Also switches on the counting of stars while the league runs, and off when it doesn't.
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override;
  void DataLoadResult(bool isSuccess) override;
  void SetRankOnLevelScreen() override;

  void OnCreated() override;

 private:
  void ShowMainPopup() override;
  bool HasPoints() const override;
};
