#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"

class PopupManager;
class Text;

// The lightning clash's button. Fields: clock.
class DavazuzevIvezaStartCheck final : public MyEventsInitializer {
 public:
  static void Describe(Description<DavazuzevIvezaStartCheck>& type);

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  void InitEventUIButton() override {}
  bool IsClaimAvailable() const override;
  bool IsSomethingWaiting() const override;
  // Won or lost: a duel lasts half an hour, and nobody looks at its clock.
  bool HasOutcome() const override;
  bool IsInviting() const override;
  void DataLoadResult(bool isSuccess) override;

  void OnEnabled() override;

 private:
  // The mark appears when a duel is won while the player is at home.
  Routine WatchTheEnd();
  void ShowTimePastTheEvent(bool isOver);
  void ShowClockOfDuel(bool isRunning);

  Ref<PopupManager> m_popup;
  // On the button.
  Ref<Text> clock;
  bool isClockOfDuel = false;
};
