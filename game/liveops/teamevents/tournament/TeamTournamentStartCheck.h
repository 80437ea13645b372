#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/ContestStartCheck.h"

// The team tournament's button.
class TeamTournamentStartCheck final : public ContestStartCheck {
 public:
  static inline Ref<TeamTournamentStartCheck> instance;
  static bool CanPlayEvent();
  // Looser than the claim: one point will do, and the tournament may still run.
  static bool HasClaimAvailable(std::string_view userId);

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  // Opens or shuts the gate of the points.
  void InitEventUIButton() override;
  bool IsClaimAvailable() const override;
  // A refusal is a toast, and the start popup opens all the same.
  void UnlockedBtnClick() override;
  void DataLoadResult(bool isSuccess) override;

  void OnCreated() override;

 private:
  bool PlaysWithoutRecord() const;
  Routine CatchUp();
  void ShowMainPopup() override;
  bool HasPoints() const override;
};
