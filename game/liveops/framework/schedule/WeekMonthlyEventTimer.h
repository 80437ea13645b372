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

// Stands beside an event's button. At each load of the main scene it stores the schedule, decides whether the event is
// locked, waits or runs, and counts down; its buttons let the player in, or tell him why not.
// Of the events with a delay at most one is switched on in a load: the first whose timer starts and whose turn it is.
class WeekMonthlyEventTimer final : public SideEventButton {
 public:
  static void Describe(Description<WeekMonthlyEventTimer>& type);

  static DateTime GetTimeNow();

  bool IsEventActiveAndUnlocked() const override {
    return IsEventIsActive && IsEventIsUnlocked && IsAchiveActivateTime();
  }
  bool IsAchiveActivateTime() const;
  // Notes that the event's screen has been opened in this interval.
  void IsOpenOnceCalled();
  DateTime GetEventStartDateTime() const;
  DateTime GetEventEndDateTime() const;

  void SetTimerString(std::string text);
  // A popup's label that shows the countdown too.
  void AddTimerText(Text& label);
  void RemoveTimerText(const Ref<Text>& label) { std::erase(TimerTextAr, label); }
  // Counts down anew to the end of the weekly window.
  void Refresh();

  // The event runs, and there is a level to play for it.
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
  // A copy of the authored one, with the server's delay and tier and this month's dates.
  EventDayData schedule;
  // Entering needs a network.
  bool isNetRequire = false;

  // May be a "@term".
  std::string TimerString;
  // Inside its window, and not finished.
  bool IsEventIsActive = false;
  bool IsEventIsUnlocked = false;
  // The event's own to set.
  bool HasClaimAvailable = false;

  // What entering the event does.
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
  // By the schedule, of the round in which the clock stands.
  DateTime EndOfRound() const;
  void CountDownTo(DateTime end);
  Routine ActivateTimer(DateTime endDate);
  void Finish();
  void HideParentIfWanted();
  bool IsWorthEntering() const;
  // On a new day under a running game the event begins as it would at a start.
  void BeginNextRound();
  bool HasMissedItsTurn() const;
  // An event that is over has a button only for what waits there.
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
  // Hidden while the device's clock is not trusted.
  Ref<GameObject> TimerIcon;
  bool WantToDeActivateLockedBtn = false;
  bool WantToDeActivateParent = false;

  DateTime countdownEnd;
  Running countdown;
};
