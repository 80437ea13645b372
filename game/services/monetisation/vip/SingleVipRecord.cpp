#include "game/services/monetisation/vip/SingleVipRecord.h"

#include "engine/json/Json.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr char kSinglePassDay[] = "VipDay";

}  // namespace

void VipDataClass::Describe(Description<VipDataClass>& type) {
  using Self = VipDataClass;
  type.Field("IsActive", &Self::IsActive)
      .Field("DailyRewardDate", &Self::DailyRewardDate)
      .Field("EndDate", &Self::EndDate);
}

bool SingleVipRecord::IsStoredPassRunning() {
  SingleVipRecord stored;
  return stored.Read() && stored.CurrentData->IsActive;
}

bool SingleVipRecord::IsDueAtHome() {
  return !LevelCatalogue::HasLevelsLeft() && SingleVipRecord().CheckDailyRewardClaimAvailable();
}

bool SingleVipRecord::IsOnlineElseToast() {
  if (!InternetChecker::IsInternetOff()) return true;
  ToastMessageController::Show("Please Check Your Internet Connection!");
  return false;
}

bool SingleVipRecord::Read() {
  CurrentData.reset();
  const std::string text = SPrefs::GetString(DBKeys::vipOfferPlayerDataKey);
  const std::optional<VipDataClass> stored = text.empty() ? std::nullopt : Json::Read<VipDataClass>(text);
  if (!stored) return false;
  const std::optional<DateTime> claimed = Vip::ParseDate(stored->DailyRewardDate);
  const std::optional<DateTime> end = Vip::ParseDate(stored->EndDate);
  if (!claimed || !end) return false;
  dailyrewardDate = *claimed;
  endDate = *end;
  CurrentData = stored;
  if (Vip::IsFromFuture(std::min(dailyrewardDate, StartOfPass()))) Begin();
  CurrentData->IsActive = endDate > GameUtilities::Now();
  return true;
}

void SingleVipRecord::Initilization() {
  const bool isRead = Read();
  DebugClass::DebugNormalMessage(isRead ? "vipDataKey: " : "vipDataKey 2: ",
                                 SPrefs::GetString(DBKeys::vipOfferPlayerDataKey));
  if (isRead) return SaveData();
  SPrefs::DeleteKey(DBKeys::vipOfferPlayerDataKey);
  Vip::StoreIsVip();
}

void SingleVipRecord::SaveData() {
  if (!CurrentData) return;
  SPrefs::SetString(DBKeys::vipOfferPlayerDataKey, Json::Write(*CurrentData));
  Vip::StoreIsVip();
}

bool SingleVipRecord::CheckDailyRewardClaimAvailable() {
  if (!Read() || !CurrentData->IsActive) return false;
  const DateTime now = GameUtilities::Now();
  DebugClass::DebugNormalMessage("daily rewardday: ", now.DayOfYear(), ",", dailyrewardDate.DayOfYear());
  return dailyrewardDate.Date() != now.Date() && Vip::CanPayToday(kSinglePassDay, StartOfPass());
}

void SingleVipRecord::GiveVipDailyRewards(const Callback<>& shown) {
  if (!Read()) return shown();
  const std::vector<ItemAmountPair> rewards = VipOffers::Get().offerData._dailyRewards();
  CurrentData->DailyRewardDate = Vip::DateText(GameUtilities::Now());
  SaveData();
  Payouts::NoteClaimed(kSinglePassDay, Payouts::Round::Today(), rewards);
  BoughtItems::Note(rewards);
  Vip::LogRewards(rewards, "DailyReward");
  SidePanelPopUp::MoveItemInScreen(rewards, shown);
  Vip::PushPlayerRecord();
}

DateTime SingleVipRecord::StartOfPass() const { return endDate.AddDays(-VipOffers::Get().offerData.offerLastDays); }

void SingleVipRecord::Follow(const ClockLeap& leap) {
  SingleVipRecord stored;
  if (stored.Read() && leap.IsOfOldDay(stored.StartOfPass())) stored.Begin();
}

void SingleVipRecord::Begin() {
  dailyrewardDate = Vip::TimeOfPurchase();
  endDate = dailyrewardDate.AddDays(VipOffers::Get().offerData.offerLastDays);
  CurrentData = VipDataClass{true, Vip::DateText(dailyrewardDate), Vip::DateText(endDate)};
  Vip::NoteDayOfPurchase(kSinglePassDay, dailyrewardDate);
  SaveData();
}

void SingleVipRecord::DeliverPass(const DeliveryWishes& wishes) {
  const VIPOfferData& pass = VipOffers::Get().offerData;
  Begin();
  NoteSold(pass.product, wishes.transaction, Payouts::Round::Today());
  SidePanelPopUp::MoveItemsInCart(pass.FirstDayRewards(), wishes.shown);
  Vip::PushPlayerRecord();
  VIPOfferManager::RaiseOnVIPOfferEventStateChanged();
}

bool SingleVipRecord::ShowTime(const std::vector<Ref<Text>>& texts) const {
  const TimeSpan left = endDate - GameUtilities::Now();
  const bool runs = !CheckIsActivate() && left > TimeSpan();
  for (const Ref<Text>& text : texts) runs ? text->SetPlain(DurationText::Apart(left)) : text->SetTerm("Finished");
  return runs;
}
