#pragma once

#include "engine/objects/Callback.h"
#include "game/hud/events/EventUnlockIconPositionManager.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"

class Text;

// The lava quest's button. It shows while a cycle is open or a result waits.
class FrozenQuestEventTimer final : public SideEventButton {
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
  // Calls only when the server has confirmed the device's clock; else a toast says what is missing.
  static void CheckServerTime(const Callback<>& OnSuccessCall);

  void CheckEventIsActive();
  void UnlockedBtnClick();
  // For developers: reads the record anew.
  void InitTest();
  bool IsEventActiveAndUnlocked() const override { return IsEventIsActive && IsEventIsUnlocked; }

  void OnCreated() override;
  void OnStart() override;

  // Stays set for as long as the button lives.
  bool IsEventIsActive = false;
  bool IsEventIsUnlocked = false;
  Callback<> UnlockButtonClickEvent;

 private:
  void ClickButtonEvent();
  void WatchForNextCycle();

  Ref<GameObject> UnlockedButton;
  std::vector<Ref<Text>> TimerTextAr;
};

// Joins the button to the schedule's timer, by which the inbox and the event panel enter.
class FrozenQuestEventStartCheck final : public MyEventsInitializer {
 public:
  bool IsEventAvailable() const override { return FrozenQuestEventTimer::instance->IsEventIsActive; }
  void StartThisEvent() override { InitEventUIButton(); }
  void InitEventUIButton() override;
  void UnlockedBtnClick() override { FrozenQuestEventTimer::instance->UnlockedBtnClick(); }
  void DataLoadResult(bool isLoaded) override;
};
