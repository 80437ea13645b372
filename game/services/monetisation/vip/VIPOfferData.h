#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "game/shell/helpers/ItemAmountPair.h"

NAMED_ENUM(VipOfferType, None, Daily, Weekly, Monthly);

// The rewards of one pass in the content server's table, which can differ for test groups.
struct VIPOfferRewardClass {
  static void Describe(Description<VIPOfferRewardClass>& type);

  VipOfferType offerType = VipOfferType::None;
  int offerLastDays = 0;
  std::vector<ItemAmountPair> onPurchaseRewards;
  std::vector<ItemAmountPair> dailyRewards;
};

struct VIPOffer_GoogleSheet {
  static void Describe(Description<VIPOffer_GoogleSheet>& type);

  std::vector<VIPOfferRewardClass> list;
};

// A VIP pass as VipOffers.json describes it.
struct VIPOfferData {
  static void Describe(Description<VIPOfferData>& type);

  // These two return the rewards in the content server's table. If it does not have this pass, they return those in
  // VipOffers.json.
  std::vector<ItemAmountPair> _onPurchaseRewards() const;
  std::vector<ItemAmountPair> _dailyRewards() const;
  // Returns what a purchase pays at once: the rewards for buying, and those of the first day.
  std::vector<ItemAmountPair> FirstDayRewards() const;

  VipOfferType offerType = VipOfferType::None;
  std::string product;
  int unlockAtLevel = 0;
  int offerLastDays = 0;
  bool IsAutoOpen = false;
  int autoOpenPopUpInMinutes = 30;
  std::vector<ItemAmountPair> onPurchaseRewards;
  std::vector<ItemAmountPair> dailyRewards;
};

// The content of content/collections/VipOffers.json.
struct VipOffers {
  static void Describe(Description<VipOffers>& type);
  static const VipOffers& Get();

  std::vector<VIPOfferData> VIPOfferDataList;
  // The pass that the single VIP offer sells (SingleVipRecord).
  VIPOfferData offerData;
};

// What VIPOfferManager and SingleVipRecord have in common.
namespace Vip {

// Returns the time as it is stored, for example "03/15/2025 00:00:00".
std::string DateText(DateTime time);
std::optional<DateTime> ParseDate(std::string_view text);
// Returns the time at which a pass begins that is bought now. This is the server's time as soon as it is known. With a
// clock that is behind, the pass would end too early; with one that is ahead, it would begin too late.
DateTime TimeOfPurchase();
// Notes under the name `gift` that the first day is paid, because the purchase contains its rewards.
void NoteDayOfPurchase(std::string_view gift, DateTime purchase);
// True if the pass was bought with a clock that was ahead. It would pay nothing until its start has come, so the caller
// lets it start again now.
bool IsFromFuture(DateTime purchase);
// Returns whether a pass that began at `start` may still pay today. Goes by the notes of paid days, not by the stored
// date of the last claim. If that claim was made with a clock that was ahead, its date is in the future, but the days
// before it must still be paid.
bool CanPayToday(std::string_view gift, DateTime start);
// Stores under "IsVIP" whether the player has a pass of either kind.
void StoreIsVip();
void PushPlayerRecord();
// Adds paid rewards to the play data (analytics/playdata). `occasion` is "purchased", "DailyReward" or "Today".
void LogRewards(const std::vector<ItemAmountPair>& rewards, std::string_view occasion);

}  // namespace Vip
