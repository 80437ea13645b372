#pragma once

#include <string>

#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class Text;
class WeekMonthlyEventTimer;

// The base of an event's start popup and main window, with the event's countdown and a button that opens the hint.
class EventPopup : public GamePopup {
 public:
  static void Describe(Description<EventPopup>& type);
  // Returns the timer beside the event's button. Null outside the main scene, where there are no such buttons.
  static WeekMonthlyEventTimer* TimerOf(std::string_view eventName);

  // Whether the event has ended. Always false outside the main scene, where there is no timer to ask.
  bool IsEventOver() const;

  // These two connect `m_timer` to the event's countdown, and disconnect it. OnPopupOpen and OnClose call them.
  void AddTimerText();
  void RemoveTimerText();
  void HintButtonClicked();

  // If you override one of these, call this class's version too. OnPopupOpen also runs while the popup is open, when
  // the next round of a weekly event begins.
  void OnPopupOpen() override;
  void OnClose() override;
  void OnPause(bool paused) override;

 protected:
  // Whether the event runs now. Asks the calendar too, because the event's timer may notice the end a second late.
  bool IsEventRunning() const;
  // Called if the event ends while the popup is open. Override it to remove what the player can no longer do, for
  // example buy or join.
  virtual void OnEventEnded() {}
  // Called when the game returns from the background while the popup is open. The rivals have played on in the
  // meantime. Override it to show their new points. Otherwise players could still read that they lead.
  virtual void UpdateRivals() {}
  // Replaces the countdown with "Finished". Call this when the popup shows the result of an earlier round, because the
  // timer may already count down the next one.
  void ShowFinished();
  // Plays a sound once the popup has opened. Call this if the result that it shows has no prize for the player.
  void SoundMissed();

  // The name of the event's schedule, for example "StarLeagueEvent".
  std::string EventName;
  Ref<Text> m_timer;
  std::string hintPopup;

 private:
  Routine AwaitEnd();
  // Called each time the game has checked for a new day. If the next round of a weekly event has begun, calls
  // OnPopupOpen again to show it.
  void ShowNextRound();

  DateTime shownRound;
  Running endWatch;
};
