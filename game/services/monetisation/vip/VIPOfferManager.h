#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Signals;
struct DeliveryWishes;

// As stored. A pass runs while the purchase day is not empty.
struct VIPOfferPlayerData {
  static void Describe(Description<VIPOfferPlayerData>& type);

  std::string OfferType;
  std::string VIPOfferPurchaseDay;
  std::string lastDailyRewardCollectedDayTime;
  // As they were sold: the sheet may be another one by then, or none without a network. An earlier version has none.
  std::vector<ItemAmountPair> dailyRewards;
};

// The player's VIP pass: its purchase, one claim for each day from 00:00 UTC, and its end by the clock.
class VIPOfferManager final : public Component {
 public:
  using VIPOfferEvents = Event<>;

  static inline Ref<VIPOfferManager> Instance;
  static inline VIPOfferEvents onVIPOfferStateChanged;

  static void Describe(Description<VIPOfferManager>& type);
  static VipOfferType GetOfferType(std::string_view offerTypeString);
  static DateTime GetStartDayTime(DateTime dateTime);
  static bool IsDayTimeEqual(DateTime dateTime1, DateTime dateTime2);
  static void RaiseOnVIPOfferEventStateChanged() { onVIPOfferStateChanged.Raise(); }
  static void CheckForVIPOfferPurchaseStateUpdate() { Vip::PushPlayerRecord(); }
  static const VIPOfferData* GetVIPOfferDataScriptable(VipOfferType offerType);

  bool IsOfferVisible() const;
  // Whether the offer was bought and still runs.
  bool IsVIPOfferPurchased() const;
  bool CanPurcahseVIPOffer() const { return !IsVIPOfferPurchased(); }
  bool CanCollectTodayReward() const;
  // Ignored while a pass runs.
  void SetVIPOfferData(VipOfferType offerType);
  void OnVIPOfferPurcahsed();
  void OnTodayRewardCollect();
  // Of the running pass.
  std::vector<ItemAmountPair> DailyRewards() const;
  void CheckForVIPOfferTimeOver();
  void ClearPlayerData();
  void SaveVIPOfferPlayerData();
  // Who never ends the game comes home by returning to it, or as midnight passes.
  void GiveTodaysRewards();

  // Each grants and records in one step, and shows afterwards. Without a claim the last two only call back.
  void DeliverPass(std::string_view product, const DeliveryWishes& wishes);
  void OpenDailyRewards(std::string_view title = "VIP Daily Rewards", const Callback<>& shown = {});
  void OpenDailyRewardsInCart(const Callback<>& shown = {});

  void OnCreated() override { Instance = this; }
  void OnStart() override;
  void OnPause(bool paused) override;

  // The pass that was bought, else the one that was looked at last, else none.
  const VIPOfferData* VipOfferData = nullptr;
  DateTime offerPurchaseStartTime;
  DateTime offerPurchaseEndTime;
  std::optional<::VIPOfferPlayerData> VIPOfferPlayerData;

 private:
  Routine WelcomeWithDailyRewards();
  bool HasPurchaseDay() const { return VIPOfferPlayerData && !VIPOfferPlayerData->VIPOfferPurchaseDay.empty(); }
  void Load();
  void FollowClock();
  void TakeRestoredPass();
  void BeginPass(DateTime purchase);
  std::vector<ItemAmountPair> ClaimToday(std::string_view occasion);

  Ref<Signals> _SignalBus;
  bool isPassRunning = false;
  // The stored record as last read or written.
  std::string knownText;
};
