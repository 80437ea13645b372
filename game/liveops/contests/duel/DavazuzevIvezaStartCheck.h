#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"

class PopupManager;
class Text;

// Controls the button of the Lightning Clash on the main screen.
class DavazuzevIvezaStartCheck final : public MyEventsInitializer {
 public:
  static inline Ref<DavazuzevIvezaStartCheck> instance;
  static void Describe(Description<DavazuzevIvezaStartCheck>& type);

  bool IsEventAvailable() const override;
  void StartThisEvent() override;
  void InitEventUIButton() override {}
  bool IsClaimAvailable() const override;
  bool CanEnterAfterEnd() const override;
  // True if a duel runs or is won, and ShowDuel has not opened it yet since the game was started.
  bool HasDuelToShow() const;
  void ShowDuel();
  void DataLoadResult(bool isSuccess) override;

  void OnCreated() override;
  void OnEnabled() override;

 private:
  // Updates the button's countdown every second. When a duel begins or ends, also updates the button's mark. A duel can
  // be won while the player is on the main screen.
  Routine WatchTheEnd();
  void ShowTimePastTheEvent(bool isOver);
  void ShowClockOfDuel(bool isRunning);

  Ref<PopupManager> m_popup;
  // The time left, on the button.
  Ref<Text> clock;
  bool isClockOfDuel = false;
  static inline bool wasShown = false;
};
