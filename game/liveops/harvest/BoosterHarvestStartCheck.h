#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class EventUIButton;
class HarveshProgress;
class PopupManager;

NAMED_ENUM(ActiveStatus, No, Yes);

// Belongs on the object of the harvest's button on the main screen. Shows the button from UnlockLevel on, and begins a
// new week when the last one is over.
class BoosterHarvestStartCheck final : public Component {
 public:
  static constexpr int UnlockLevel = 12;

  static inline Ref<BoosterHarvestStartCheck> Instance;
  static void Describe(Description<BoosterHarvestStartCheck>& type);
  static bool ReachedLevel();

  void StartThisEvent();
  bool IsEventAvailable() const;
  bool DateValidation() const { return true; }
  void UnlockedBtnClick();
  void OnTimerFinishCallFromTimerScript();
  // Begins the next week if the last one has ended while the game was running or asleep. The button's timer calls this
  // when the main screen loads and on a new day.
  void BeginNextWeek();
  void RemoveDate();
  void RefreshBar();

  void OnCreated() override;

  bool IsEventInAutoPopup = false;
  int cheatAddday = 0;
  // Whether the player has bought these two tracks for the present week.
  bool IsPurchasedPremiumHarvest = false;
  bool IsPurchasedCoinHarvest = false;

 private:
  void CheckForNewWeek();
  void FollowPlayerRecord();
  void ShowNewCount();
  void ReadPurchases();
  static bool AwaitRecordOnce();
  Routine InitButton();
  void OpenHarvest();
  void ReceiveFlights();

  Ref<HarveshProgress> DishHarvestUserProgressInButton;
  Ref<EventUIButton> MyUIButton;
  Ref<PopupManager> popUpManager;
  bool receivesFlights = false;
  static inline bool hasAwaitedRecord = false;
};
