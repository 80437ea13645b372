#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/ContestStartCheck.h"

// The team tournament's button in the main scene.
class TeamTournamentStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<TeamTournamentStartCheck> instance;
  static bool CanPlayEvent();
  // True if the team's rank brings a prize, and the player has at least one point. The tournament may still run, and
  // the prize itself needs more points.
  static bool HasClaimAvailable(std::string_view userId);

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  // Updates the record. Then starts or stops counting points for won levels.
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override;
  // Opens the tournament's screen or its start popup. If the tournament is locked or over, also shows a toast that says
  // so.
  void UnlockedBtnClick() override;
  void DataLoadResult(bool isSuccess) override;

  void OnCreated() override;
  // Looks at the event again, because it may have ended while the phone was asleep.
  void OnPause(bool paused) override;

 private:
  bool PlaysWithoutRecord() const;
  Routine LoadMatesAndUpdate();
  void ShowMainPopup() override;
  bool HasPoints() const override;
};
