#include "game/services/monetisation/vip/VIPOfferData.h"

#include "engine/files/Assets.h"
#include "engine/json/Format.h"
#include "engine/json/Json.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/PlausibleTime.h"
#include "game/ports/EventDataPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/services/monetisation/vip/VIPOfferNewPopupController.h"
#include "game/shell/payouts/Payouts.h"

CHECK_CONTENT("collections/VipOffers", VipOffers);

namespace {

constexpr char kVipDateForm[] = "MM/dd/yyyy HH:mm:ss";

// Returns the content server's table of VIP rewards. An open offer window keeps the table that it shows, so that
// players get what they see. Without a window, for example if the store answers late, reads the table again.
VIPOffer_GoogleSheet Sheet() {
  if (const Ref<VIPOfferNewPopupController> popup = VIPOfferNewPopupController::instance) return popup->_ABTestingdata;
  return Json::Read<VIPOffer_GoogleSheet>(EventDataPort::Get().GetVipOfferData()).value_or(VIPOffer_GoogleSheet());
}

std::optional<VIPOfferRewardClass> SheetEntryOf(VipOfferType type) {
  const std::vector<VIPOfferRewardClass> entries = Sheet().list;
  const auto found = std::ranges::find(entries, type, &VIPOfferRewardClass::offerType);
  return found == entries.end() ? std::nullopt : std::optional(*found);
}

}  // namespace

void VIPOfferRewardClass::Describe(Description<VIPOfferRewardClass>& type) {
  using Self = VIPOfferRewardClass;
  type.Field("offerType", &Self::offerType)
      .Field("offerLastDays", &Self::offerLastDays)
      .Field("onPurchaseRewards", &Self::onPurchaseRewards)
      .Field("dailyRewards", &Self::dailyRewards);
}

void VIPOffer_GoogleSheet::Describe(Description<VIPOffer_GoogleSheet>& type) {
  type.Field("list", &VIPOffer_GoogleSheet::list);
}

void VIPOfferData::Describe(Description<VIPOfferData>& type) {
  using Self = VIPOfferData;
  type.Field("offerType", &Self::offerType)
      .Field("product", &Self::product)
      .Field("unlockAtLevel", &Self::unlockAtLevel)
      .Field("offerLastDays", &Self::offerLastDays)
      .Field("IsAutoOpen", &Self::IsAutoOpen)
      .Field("autoOpenPopUpInMinutes", &Self::autoOpenPopUpInMinutes)
      .Field("onPurchaseRewards", &Self::onPurchaseRewards)
      .Field("dailyRewards", &Self::dailyRewards);
}

std::vector<ItemAmountPair> VIPOfferData::_onPurchaseRewards() const {
  const std::optional<VIPOfferRewardClass> entry = SheetEntryOf(offerType);
  return entry ? entry->onPurchaseRewards : onPurchaseRewards;
}

std::vector<ItemAmountPair> VIPOfferData::_dailyRewards() const {
  const std::optional<VIPOfferRewardClass> entry = SheetEntryOf(offerType);
  return entry ? entry->dailyRewards : dailyRewards;
}

std::vector<ItemAmountPair> VIPOfferData::FirstDayRewards() const {
  std::vector<ItemAmountPair> rewards = _onPurchaseRewards();
  for (const ItemAmountPair& daily : _dailyRewards()) rewards.push_back(daily);
  return rewards;
}

void VipOffers::Describe(Description<VipOffers>& type) {
  type.Field("VIPOfferDataList", &VipOffers::VIPOfferDataList).Field("offerData", &VipOffers::offerData);
}

const VipOffers& VipOffers::Get() {
  static const auto offers = Assets::Load<VipOffers>("collections/VipOffers");
  return *offers;
}

std::string Vip::DateText(DateTime time) { return time.ToText(kVipDateForm); }

std::optional<DateTime> Vip::ParseDate(std::string_view text) { return DateTime::Parse(text, kVipDateForm); }

DateTime Vip::TimeOfPurchase() {
  const ServerClockPort& clock = ServerClockPort::Get();
  return clock.IsServerTimeFetchSuccess() ? clock.CloudTime() : GameUtilities::Now();
}

void Vip::NoteDayOfPurchase(std::string_view gift, DateTime purchase) {
  // While the clock may be ahead, note nothing. Otherwise a day that is still to come would count as paid.
  if (!ServerClockPort::Get().IsServerTimeFetchSuccess()) return;
  Payouts::NoteClaimed(gift, {purchase.Date(), purchase.Date().AddDays(1)}, {});
}

bool Vip::IsFromFuture(DateTime purchase) { return PlausibleTime::ClampFuture(purchase, TimeSpan::Zero()) != purchase; }

bool Vip::CanPayToday(std::string_view gift, DateTime start) {
  return GameUtilities::Now() >= start.Date() && !Payouts::IsPaid(gift);
}

void Vip::StoreIsVip() {
  const bool hasPass = VIPOfferManager::Instance && VIPOfferManager::Instance->IsVIPOfferPurchased();
  SPrefs::SetBool(DBKeys::IsVIP, hasPass || SingleVipRecord::IsStoredPassRunning());
}

void Vip::PushPlayerRecord() { UserManager::UpdatedUserIfRequire(); }

void Vip::LogRewards(const std::vector<ItemAmountPair>& rewards, std::string_view occasion) {
  GameEventsDataCollect::AddEventRewardData(
      "VIP", rewards, Format("VIP {0}- :_date{1} ", occasion, GameUtilities::GetDataEntryDateString()));
}
