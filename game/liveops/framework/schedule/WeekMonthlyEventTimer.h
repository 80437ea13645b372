#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Calls.h"
#include "engine/time/Routine.h"
#include "game/hud/events/EventUnlockIconPositionManager.h"
#include "game/liveops/framework/schedule/EventDayData.h"

class PopupManager;
class Text;

// A component of an event's button. Each time the main scene loads, it stores the event's schedule, decides whether the
// event is locked, waits for its turn or runs, and starts the countdown. A press on the button opens the event, or
// tells the player why that isn't possible.
// Of the events with a delay, at most one is switched on each time: the first whose timer starts and whose turn has
// come (see CheckEventActivateDeActivate).
class WeekMonthlyEventTimer final : public SideEventTimer {
 public:
  static void Describe(Description<WeekMonthlyEventTimer>& type);

  static DateTime GetTimeNow();

  bool IsEventActiveAndUnlocked() const override {
    return IsEventIsActive && IsEventIsUnlocked && IsAchiveActivateTime();
  }
  bool IsAchiveActivateTime() const;
  // Call this when the event's window is opened. Notes it for the present round.
  void IsOpenOnceCalled();
  DateTime GetEventStartDateTime() const;
  DateTime GetEventEndDateTime() const;

  void SetTimerString(std::string text);
  // Shows the countdown in the label of a popup too.
  void AddTimerText(Text& label);
  void RemoveTimerText(const Ref<Text>& label) { std::erase(TimerTextAr, label); }
  // Starts the countdown to the end of the round again, if the event runs.
  void Refresh();

  // True if the event runs and is worth entering, for example because there are levels left to play.
  bool CanOpen() const { return IsEventActiveAndUnlocked() && IsWorthEntering(); }

  void UnlockedBtnClick();
  void LockBtnClicked();
  void ClickEvent();
  void OpenFBLoginPopUp();

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool paused) override;
  void OnQuit() override { StopAll(); }

  std::string EventName = "EventName";
  // A copy of `authored` with the delay and priority from the content server, and with the dates of this month.
  EventDayData schedule;
  // The player can enter the event only with a network.
  bool isNetRequire = false;

  // The text beside the button: the time left, or a text key with "@", such as "@Finished".
  std::string TimerString;
  // True if today is one of the event's days and the countdown hasn't finished.
  bool IsEventIsActive = false;
  bool IsEventIsUnlocked = false;
  // Nothing in the game uses this.
  bool HasClaimAvailable = false;

  // These three are called when the player enters the event, when the countdown finishes, and when the timer has
  // checked whether the event runs.
  Calls<> UnlockButtonClickEvent;
  Calls<> OnEventFinishedCallBack;
  Calls<> OnEventInitializeCallBack;

 private:
  void SetDataToEventTimer();
  void SetDBKeysValues();
  void FitMonthlyWindow();
  void CheckEventIsActive();
  void ShowLocked();
  void SwitchOnIfItsTurn(bool isSwitchedOn);
  void StartCountdown();
  // Returns the end of the present round, by the schedule.
  DateTime EndOfRound() const;
  void CountDownTo(DateTime end);
  Routine ActivateTimer(DateTime endDate);
  void Finish();
  void HideParentIfWanted();
  bool IsWorthEntering() const;
  // Called on a new day while the game runs. Begins the event's next round if today is one of its days.
  void BeginNextRound();
  bool HasMissedItsTurn() const;
  // Shows the button while the event is worth entering, and after its end only while a prize waits.
  void ShowWhileWorthEntering();
  bool IsOverAndEmpty() const;
  void SayFinished() const;

  std::shared_ptr<EventDayData> authored;
  Ref<PopupManager> popupManager;
  std::vector<Ref<Text>> TimerTextAr;
  Ref<GameObject> LockedButton;
  Ref<GameObject> UnlockedButton;
  Ref<Text> UnlockAtText;
  Ref<GameObject> MainRootOfButton;
  // Hidden while the device's clock is wrong.
  Ref<GameObject> TimerIcon;
  bool WantToDeActivateLockedBtn = false;
  bool WantToDeActivateParent = false;

  DateTime countdownEnd;
  Running countdown;
};
