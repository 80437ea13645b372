#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/ContestStartCheck.h"

// The team treasure's button.
class TeamTreasureEventStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<TeamTreasureEventStartCheck> instance;
  static bool CanPlayEvent();
  // Tells a player who may not play why not.
  static void Refuse();

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  // Opens or shuts the gate of the points.
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override;
  void UnlockedBtnClick() override { CheckForStartEvent({this, &TeamTreasureEventStartCheck::DataLoadResult}); }
  // After "Play".
  void CheckAndOpneMainPopup() { CheckForStartEvent({this, &TeamTreasureEventStartCheck::OpenMainPopup}); }
  void DataLoadResult(bool isSuccess) override;

  void OnCreated() override;

 private:
  bool PlaysWithoutRecord() const;
  Routine CatchUp();
  // While the event runs or a reward waits: loads players and teams, and says whether they are there.
  void CheckForStartEvent(Callback<bool> action);
  void OpenMainPopup(bool isSuccess);
  void ShowMainPopup() override;
  bool HasPoints() const override;
};
