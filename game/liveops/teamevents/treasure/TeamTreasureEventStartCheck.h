#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/ContestStartCheck.h"

// The team treasure's button in the main scene.
class TeamTreasureEventStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<TeamTreasureEventStartCheck> instance;
  static bool CanPlayEvent();
  // Tells the player why they can't play: signed out, no team, or a team that is too small.
  static void Refuse();

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  // Updates the record. Then starts or stops counting points for won levels.
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override;
  void UnlockedBtnClick() override { CheckForStartEvent({this, &TeamTreasureEventStartCheck::DataLoadResult}); }
  // For the start popup's "Play" button.
  void CheckAndOpneMainPopup() { CheckForStartEvent({this, &TeamTreasureEventStartCheck::OpenMainPopup}); }
  void DataLoadResult(bool isSuccess) override;

  void OnCreated() override;
  // Looks at the event again, because it may have ended while the phone was asleep.
  void OnPause(bool paused) override;

 private:
  bool PlaysWithoutRecord() const;
  Routine LoadMatesAndUpdate();
  // Loads players and teams, and calls `action` with true if that has worked. If the event is locked or over, or if
  // there is no network, only shows a toast.
  void CheckForStartEvent(Callback<bool> action);
  void OpenMainPopup(bool isSuccess);
  void ShowMainPopup() override;
  bool HasPoints() const override;
};
