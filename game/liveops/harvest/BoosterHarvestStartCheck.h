#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class EventUIButton;
class HarveshProgress;
class PopupManager;

NAMED_ENUM(ActiveStatus, No, Yes);

// Stands beside the harvest's button: shows it from its level on, and begins the track anew with each week.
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
  // After it, when the week has turned under a running game or while it slept.
  void BeginNextWeek();
  void RemoveDate();
  void RefreshBar();

  void OnCreated() override;

  bool IsEventInAutoPopup = false;
  int cheatAddday = 0;
  // For this week.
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
