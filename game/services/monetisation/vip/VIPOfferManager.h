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

// The VIP pass as it is stored. Without a purchase day the player has no pass.
struct VIPOfferPlayerData {
  static void Describe(Description<VIPOfferPlayerData>& type);

  std::string OfferType;
  std::string VIPOfferPurchaseDay;
  std::string lastDailyRewardCollectedDayTime;
  // The daily rewards at the time of the purchase. The content server's table may have changed since, or be missing
  // without a network. Empty if an earlier version of the game stored the pass.
  std::vector<ItemAmountPair> dailyRewards;
};

// The player's daily, weekly or monthly VIP pass. Pays the daily rewards once each UTC day, until the pass ends.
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
  // True if the player has a pass that has not ended yet.
  bool IsVIPOfferPurchased() const;
  bool CanPurcahseVIPOffer() const { return !IsVIPOfferPurchased(); }
  bool CanCollectTodayReward() const;
  // Selects the pass that is on offer. Has no effect on `VipOfferData` while the player has a pass.
  void SetVIPOfferData(VipOfferType offerType);
  void OnVIPOfferPurcahsed();
  void OnTodayRewardCollect();
  // Returns the daily rewards of the player's pass.
  std::vector<ItemAmountPair> DailyRewards() const;
  void CheckForVIPOfferTimeOver();
  void ClearPlayerData();
  void SaveVIPOfferPlayerData();
  // Pays today's rewards if they are due. Call this when the player returns to the game, and when midnight passes on
  // the main screen: some players never close the game.
  void GiveTodaysRewards();

  // These three pay the rewards and store the payment in one step, and then show the rewards. If nothing is due, the
  // last two only call `shown`.
  void DeliverPass(std::string_view product, const DeliveryWishes& wishes);
  void OpenDailyRewards(std::string_view title = "VIP Daily Rewards", const Callback<>& shown = {});
  void OpenDailyRewardsInCart(const Callback<>& shown = {});

  void OnCreated() override { Instance = this; }
  void OnStart() override;
  void OnPause(bool paused) override;

  // The pass that the player has bought. Without one, the pass that was selected last, or null.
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
  // The stored pass as this manager has last read or written it. If the store holds another text, another device has
  // changed the pass.
  std::string knownText;
};
