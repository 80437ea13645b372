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

// A pass's rewards as an A/B sheet gives them.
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

// One authored pass.
struct VIPOfferData {
  static void Describe(Description<VIPOfferData>& type);

  // The A/B sheet's, where there is one that knows this pass.
  std::vector<ItemAmountPair> _onPurchaseRewards() const;
  std::vector<ItemAmountPair> _dailyRewards() const;
  // What a purchase gives at once: both lists.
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

// content/collections/VipOffers.json.
struct VipOffers {
  static void Describe(Description<VipOffers>& type);
  static const VipOffers& Get();

  std::vector<VIPOfferData> VIPOfferDataList;
  // What the single-offer popup sells.
  VIPOfferData offerData;
};

// What both records of a pass share.
namespace Vip {

// "03/15/2025 00:00:00".
std::string DateText(DateTime time);
std::optional<DateTime> ParseDate(std::string_view text);
// When a pass begins that is bought now: by the server, as soon as it has told its time. By a clock that is behind it
// would end early, and by one that is ahead begin late.
DateTime TimeOfPurchase();
// A purchase pays its day too.
void NoteDayOfPurchase(std::string_view gift, DateTime purchase);
// The server had not answered, and the clock was ahead: until then the pass would pay nothing. It begins anew.
bool IsFromFuture(DateTime purchase);
// Whether a pass that has run since `start` may pay today. The last claim decides only whether it was today: made under
// a clock that was ahead, it stands on a later day, and the days before that are owed all the same.
bool IsDayOpen(std::string_view gift, DateTime start);
// "IsVIP" is true while either record runs.
void RefreshFlag();
void PushPlayerRecord();
// Enters granted rewards in the play data. `occasion` is "purchased", "DailyReward" or "Today".
void LogRewards(const std::vector<ItemAmountPair>& rewards, std::string_view occasion);

}  // namespace Vip
