#pragma once

#include "engine/objects/Callback.h"
#include "game/hud/events/EventUnlockIconPositionManager.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"

class Text;

// The lava quest's button on the main screen. It is visible while a cycle is open or a result waits to be seen.
class FrozenQuestEventTimer final : public SideEventTimer {
 public:
  static constexpr char Unlock_Event_Format[] = "{0} will be unloked at Level-{1}!";
  static constexpr char Event_Finished_Format[] = "{0} has been finished ! Please wait for new Event to Start !";
  static constexpr char Event_New_Start_Format[] = "Please Wait for {0} Event to Start !";
  static inline Ref<FrozenQuestEventTimer> instance;

  static void Describe(Description<FrozenQuestEventTimer>& type);
  static bool CanShowEvent();
  static bool UnlockedAndActiveEventCondition();
  static bool CanShowEventAfterEventTime();
  static bool NeedsSignIn();
  // Runs the callback if the server has confirmed the device's clock. Otherwise shows a toast that says what is
  // missing.
  static void CheckServerTime(const Callback<>& OnSuccessCall);

  void CheckEventIsActive();
  void UnlockedBtnClick();
  // For developers: reloads the record.
  void InitTest();
  bool IsEventActiveAndUnlocked() const override { return IsEventIsActive && IsEventIsUnlocked; }

  void OnCreated() override;
  void OnStart() override;

  // Becomes true when the button is shown, and stays true as long as the button exists.
  bool IsEventIsActive = false;
  bool IsEventIsUnlocked = false;
  Callback<> UnlockButtonClickEvent;

 private:
  void ClickButtonEvent();
  void WatchForNextCycle();

  Ref<GameObject> UnlockedButton;
  std::vector<Ref<Text>> TimerTextAr;
};

// Connects the button to the schedule's timer. The inbox and EventPanel open the event through that timer.
class FrozenQuestEventStartCheck final : public MyEventsInitializer {
 public:
  bool IsEventAvailable() const override { return FrozenQuestEventTimer::instance->IsEventIsActive; }
  void StartThisEvent() override { InitEventUIButton(); }
  void InitEventUIButton() override;
  void UnlockedBtnClick() override { FrozenQuestEventTimer::instance->UnlockedBtnClick(); }
  void DataLoadResult(bool isLoaded) override;
};
