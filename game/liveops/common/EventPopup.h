#pragma once

#include <string>

#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Text;
class WeekMonthlyEventTimer;

// The base of an event's start popup and main screen: a label that counts down with the event, and the way to its hint.
// Fields: EventName (its schedule's), m_timer, hintPopup. Operation: HintButtonClicked.
class EventPopup : public GamePopup {
 public:
  static void Describe(Description<EventPopup>& type);
  // The one beside the event's button; none outside the main scene.
  static WeekMonthlyEventTimer* TimerOf(std::string_view eventName);

  // The event has nothing more to offer. Where no timer stands, nothing is over.
  bool IsEventOver() const;

  // Opening and closing call these two; so must an override of either. Opening is called anew under the open popup when
  // the event's next round has begun.
  void AddTimerText();
  void RemoveTimerText();
  void HintButtonClicked();

  void OnPopupOpen() override;
  void OnClose() override;

 protected:
  // By its timer, but to the second: the countdown itself runs a minute longer.
  bool IsEventRunning() const;
  // While the popup stands open. It must not offer any more what the event no longer gives.
  virtual void OnEventEnded() {}
  // For standings of a period that is over, while the timer may count down the next one.
  void ShowFinished();
  // For standings of that kind that have no prize for the player.
  void SoundMissed();

  std::string EventName;
  Ref<Text> m_timer;
  std::string hintPopup;

 private:
  Routine AwaitEnd();
  // If it has begun, as the new day has come or the clock has been put right.
  void ShowNextRound();

  DateTime shownRound;
  Running endWatch;
};
