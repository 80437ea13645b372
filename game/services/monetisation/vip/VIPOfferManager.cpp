#include "game/services/monetisation/vip/VIPOfferManager.h"

#include "engine/inject/Signals.h"
#include "engine/json/Json.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Terms.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/turns/Turns.h"

namespace {

constexpr char kPassDay[] = "VipOfferDay";

}  // namespace

void VIPOfferPlayerData::Describe(Description<VIPOfferPlayerData>& type) {
  using Self = VIPOfferPlayerData;
  type.Field("OfferType", &Self::OfferType)
      .Field("VIPOfferPurchaseDay", &Self::VIPOfferPurchaseDay)
      .Field("lastDailyRewardCollectedDayTime", &Self::lastDailyRewardCollectedDayTime)
      .Field("dailyRewards", &Self::dailyRewards);
}

REGISTER(VIPOfferManager);

void VIPOfferManager::Describe(Description<VIPOfferManager>& type) {
  type.Inject(&VIPOfferManager::_SignalBus).Call("ClearPlayerData", &VIPOfferManager::ClearPlayerData);
}

VipOfferType VIPOfferManager::GetOfferType(std::string_view offerTypeString) {
  for (const VipOfferType type : {VipOfferType::Monthly, VipOfferType::Weekly, VipOfferType::Daily}) {
    if (offerTypeString == EnumName(type)) return type;
  }
  return VipOfferType::None;
}

DateTime VIPOfferManager::GetStartDayTime(DateTime dateTime) { return dateTime.Date(); }

bool VIPOfferManager::IsDayTimeEqual(DateTime dateTime1, DateTime dateTime2) {
  return dateTime1 <= dateTime2.AddMinutes(1) && dateTime2 <= dateTime1.AddMinutes(1);
}

const VIPOfferData* VIPOfferManager::GetVIPOfferDataScriptable(VipOfferType offerType) {
  const std::vector<VIPOfferData>& passes = VipOffers::Get().VIPOfferDataList;
  const auto found = std::ranges::find(passes, offerType, &VIPOfferData::offerType);
  return found == passes.end() ? nullptr : &*found;
}

void VIPOfferManager::OnStart() {
  Load();
  CheckForVIPOfferPurchaseStateUpdate();
  RaiseOnVIPOfferEventStateChanged();
  _SignalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { Run(WelcomeWithDailyRewards()); });
  GameDelegates::onUserDataChaged.Add(this, &VIPOfferManager::TakeRestoredPass);
  GameDelegates::OnDataSync.Add(this, &VIPOfferManager::TakeRestoredPass);
  // Start a pass again that was bought with the wrong clock. If that clock was behind, the pass would already be over.
  ServerClockPort::ListenToLeaps(this, [this](const ClockLeap& leap) {
    if (HasPurchaseDay() && leap.IsOfOldDay(offerPurchaseStartTime)) OnVIPOfferPurcahsed();
    SingleVipRecord::Follow(leap);
  });
  Tween::Every(this, 1, &VIPOfferManager::FollowClock);
}

bool VIPOfferManager::IsVIPOfferPurchased() const {
  return HasPurchaseDay() && ServerClockPort::Get().GetServerDateTime() < offerPurchaseEndTime;
}

// Runs every second. A pass can end while the game runs, or go on because a wrong clock was corrected.
void VIPOfferManager::FollowClock() {
  if (HasPurchaseDay() && Vip::IsFromFuture(offerPurchaseStartTime)) OnVIPOfferPurcahsed();
  if (IsVIPOfferPurchased() == isPassRunning) return;
  Load();
  RaiseOnVIPOfferEventStateChanged();
}

void VIPOfferManager::OnPause(bool paused) {
  if (!paused) GiveTodaysRewards();
}

void VIPOfferManager::GiveTodaysRewards() {
  if (Turns::Instance && (CanCollectTodayReward() || SingleVipRecord::IsDueAtHome())) Run(WelcomeWithDailyRewards());
}

// Waits for its turn on the main screen, and then pays the day's rewards. If the player starts a level before that,
// they get the rewards when they return.
Routine VIPOfferManager::WelcomeWithDailyRewards() {
  const Turn turn = Turns::Join(TurnOf::Gift);
  if (!co_await turn.Comes()) co_return;
  OpenDailyRewards();
  if (SingleVipRecord::IsDueAtHome()) SingleVipRecord().GiveVipDailyRewards();
}

// Loads the pass again if the public record or the cloud save has brought a purchase or a claim from another device.
void VIPOfferManager::TakeRestoredPass() {
  // The pass is unchanged. But the public record may be older than the pass, and have stored that the player has none.
  if (SPrefs::GetString(DBKeys::vipOfferPlayerDataKeyNew) == knownText) return Vip::StoreIsVip();
  Load();
  RaiseOnVIPOfferEventStateChanged();
}

void VIPOfferManager::Load() {
  const std::string text = knownText = SPrefs::GetString(DBKeys::vipOfferPlayerDataKeyNew);
  VIPOfferPlayerData = Strings::Trim(text).empty() ? std::nullopt : Json::Read<::VIPOfferPlayerData>(text);
  VipOfferData = VIPOfferPlayerData ? GetVIPOfferDataScriptable(GetOfferType(VIPOfferPlayerData->OfferType)) : nullptr;
  const auto purchase = HasPurchaseDay() ? Vip::ParseDate(VIPOfferPlayerData->VIPOfferPurchaseDay) : std::nullopt;
  if (!VipOfferData || (HasPurchaseDay() && !purchase)) {
    VIPOfferPlayerData.reset();
    VipOfferData = nullptr;
    knownText.clear();
    return SPrefs::DeleteKey(DBKeys::vipOfferPlayerDataKeyNew);
  }
  if (!purchase) return;
  BeginPass(*purchase);
  CheckForVIPOfferTimeOver();
}

void VIPOfferManager::BeginPass(DateTime purchase) {
  offerPurchaseStartTime = GetStartDayTime(purchase);
  offerPurchaseEndTime = offerPurchaseStartTime.AddDays(VipOfferData->offerLastDays);
  SPrefs::SetBool(DBKeys::IsVIP, true);
  isPassRunning = true;
}

bool VIPOfferManager::IsOfferVisible() const {
  return SPrefs::GetInt(DBKeys::Level) >= VipOffers::Get().VIPOfferDataList.front().unlockAtLevel - 1;
}

bool VIPOfferManager::CanCollectTodayReward() const {
  if (!ServerClockPort::Get().IsClockMatching() || !IsVIPOfferPurchased()) return false;
  const std::optional<DateTime> claimed = Vip::ParseDate(VIPOfferPlayerData->lastDailyRewardCollectedDayTime);
  if (!claimed) return true;
  return !IsDayTimeEqual(GetStartDayTime(*claimed), GetStartDayTime(GameUtilities::Now())) &&
         Vip::CanPayToday(kPassDay, offerPurchaseStartTime);
}

void VIPOfferManager::SetVIPOfferData(VipOfferType offerType) {
  // Ask for the server's time now, because the player may buy the pass in a moment.
  ServerClockPort::Get().FetchServerTime();
  if (!IsVIPOfferPurchased()) VipOfferData = GetVIPOfferDataScriptable(offerType);
}

void VIPOfferManager::OnVIPOfferPurcahsed() {
  BeginPass(Vip::TimeOfPurchase());
  Vip::NoteDayOfPurchase(kPassDay, offerPurchaseStartTime);
  const std::string day = Vip::DateText(offerPurchaseStartTime);
  VIPOfferPlayerData = ::VIPOfferPlayerData{std::string(EnumName(VipOfferData->offerType)), day, day, DailyRewards()};
  SaveVIPOfferPlayerData();
  RaiseOnVIPOfferEventStateChanged();
}

void VIPOfferManager::OnTodayRewardCollect() {
  if (!IsVIPOfferPurchased()) return;
  VIPOfferPlayerData->lastDailyRewardCollectedDayTime = Vip::DateText(GameUtilities::Now());
  SaveVIPOfferPlayerData();
}

std::vector<ItemAmountPair> VIPOfferManager::DailyRewards() const {
  const bool areKnown = VIPOfferPlayerData && !VIPOfferPlayerData->dailyRewards.empty();
  return areKnown ? VIPOfferPlayerData->dailyRewards : VipOfferData->_dailyRewards();
}

// Keeps the record of a pass that has ended: the clock may be wrong.
void VIPOfferManager::CheckForVIPOfferTimeOver() {
  isPassRunning = IsVIPOfferPurchased();
  if (HasPurchaseDay() && !isPassRunning) Vip::StoreIsVip();
}

void VIPOfferManager::ClearPlayerData() {
  VIPOfferPlayerData = ::VIPOfferPlayerData();
  isPassRunning = false;
  Vip::StoreIsVip();
  SaveVIPOfferPlayerData();
  RaiseOnVIPOfferEventStateChanged();
}

void VIPOfferManager::SaveVIPOfferPlayerData() {
  if (!VIPOfferPlayerData) return;
  const std::string text = knownText = Json::Write(*VIPOfferPlayerData);
  SPrefs::SetString(DBKeys::vipOfferPlayerDataKeyNew, text);
  DebugClass::DebugNormalMessage(text);
  CheckForVIPOfferPurchaseStateUpdate();
}

void VIPOfferManager::DeliverPass(std::string_view product, const DeliveryWishes& wishes) {
  // Find the pass by its product, because the window may show another tab by now.
  const std::vector<VIPOfferData>& passes = VipOffers::Get().VIPOfferDataList;
  const VIPOfferData& pass =
      passes.at(size_t(std::ranges::find(passes, product, &VIPOfferData::product) - passes.begin()));
  // If this purchase arrives late, a longer pass may be running. Keep that one and pay coins instead.
  const DateTime end = GetStartDayTime(Vip::TimeOfPurchase()).AddDays(pass.offerLastDays);
  if (IsVIPOfferPurchased() && end <= offerPurchaseEndTime) return DeliverInCoins(product, wishes.shown);
  VipOfferData = &pass;
  VIPOfferPlayerData.reset();
  OnVIPOfferPurcahsed();
  // Only a second purchase on the same day is paid back in coins. A purchase on another day makes the pass end later.
  NoteSold(product, wishes.transaction, Payouts::Round::Today());
  const std::vector<ItemAmountPair> rewards = pass.FirstDayRewards();
  Vip::LogRewards(rewards, "purchased");
  const std::string title = Terms::Get(Concat(EnumName(pass.offerType), " Offer Rewards!"));
  wishes.inCart ? SidePanelPopUp::MoveItemsInCart(rewards, wishes.shown)
                : SidePanelPopUp::MoveItemInChest(rewards, wishes.shown, title);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

std::vector<ItemAmountPair> VIPOfferManager::ClaimToday(std::string_view occasion) {
  if (!CanCollectTodayReward()) return {};
  OnTodayRewardCollect();
  const std::vector<ItemAmountPair> rewards = DailyRewards();
  Payouts::NoteClaimed(kPassDay, Payouts::Round::Today(), rewards);
  BoughtItems::Note(rewards);
  Vip::LogRewards(rewards, occasion);
  return rewards;
}

void VIPOfferManager::OpenDailyRewards(std::string_view title, const Callback<>& shown) {
  SidePanelPopUp::MoveItemInScreen(ClaimToday("DailyReward"), shown, title);
}

void VIPOfferManager::OpenDailyRewardsInCart(const Callback<>& shown) {
  SidePanelPopUp::MoveItemsInCart(ClaimToday("Today"), shown);
}
