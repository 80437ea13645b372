#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"

class PopupManager;
class Text;

// The lightning clash's button. Fields: clock.
class DavazuzevIvezaStartCheck final : public MyEventsInitializer {
 public:
  static inline Ref<DavazuzevIvezaStartCheck> instance;
  static void Describe(Description<DavazuzevIvezaStartCheck>& type);

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  void InitEventUIButton() override {}
  bool IsClaimAvailable() const override;
  bool CanEnterAfterEnd() const override;
  // One that runs or is won, and has not opened by itself in this run of the game.
  bool HasDuelToShow() const;
  void ShowDuel();
  void DataLoadResult(bool isSuccess) override;

  void OnCreated() override;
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
  static inline bool wasShown = false;
};
