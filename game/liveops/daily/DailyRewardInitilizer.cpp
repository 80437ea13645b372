/*
 * Runs the daily reward window, from drawing the calendar to paying the gift. `SetScreen` draws
 * the stored state when the window opens, and again when a day check or a data sync finds that it
 * has changed. A claim first passes a clock check, then `Take` stores it, and `Grant` pays it.
 * With a video, `WatchAds` fixes the doubled gift in `promised`, `NoteEarned` stores the claim and
 * leaves the gift in `taken`, and `GiveAdWatchReward` pays it. `isClicked` blocks further claims
 * from the payment until the window closes or is drawn anew.
 */
#include "game/liveops/daily/DailyRewardInitilizer.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/List.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/AllEvents.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/tweens/CoinPurse.h"
#include "game/liveops/daily/DailyReturns.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/UserPanelNotifications.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(DailyRewardInitilizer);

void DailyRewardInitilizer::Describe(Description<DailyRewardInitilizer>& type) {
  using Self = DailyRewardInitilizer;
  type.Base<GamePopup>()
      .Inject(&Self::FirebaseData)
      .Field("m_timerText", &Self::m_timerText)
      .Field("m_streaksCount", &Self::m_streaksCount)
      .Field("m_RewardCollectHolder", &Self::m_RewardCollectHolder)
      .Field("m_CollectTimerBtn", &Self::m_CollectTimerBtn)
      .Field("collectButton", &Self::collectButton)
      .Field("adButton", &Self::adButton)
      .Field("m_infoButton", &Self::m_infoButton)
      .Field("m_nextMileStoneTxt", &Self::m_nextMileStoneTxt)
      .Field("list", &Self::list)
      .Field("purse", &Self::purse)
      .Field("_cheatDay", &Self::_cheatDay)
      .Call("_OnCollectButtonClicked", &Self::_OnCollectButtonClicked)
      .Call("_WatchAds", &Self::_WatchAds)
      .Call("OnInfoButtonClicked", &Self::OnInfoButtonClicked)
      .Call("OnCloseButtonClicked", &Self::OnCloseButtonClicked)
      .Call("AddCheatDay", &Self::AddCheatDay);
}

void DailyRewardInitilizer::OnPopupOpen() {
  // The window keeps this calendar while it is open, so the cells, the next gift and the payment
  // agree. A newer one is read at the next opening.
  calendar = DailyRewardData::Current();
  Log::Info("DailyReward popup current area :: ", DailyRewardClaimHandler::Day());
  SetScreen();
  GameUtilities::LoadRewardedAd(WatchAdTypes::DailyBonus);
  // Removes the subscription of an earlier opening first. Otherwise each signal would call
  // `OnDayChecked` once per opening.
  BridgeSignals::OnDayChecked.RemoveAll(this);
  BridgeSignals::OnDayChecked.Add(this, &DailyRewardInitilizer::OnDayChecked);
  GameDelegates::OnDataSync.RemoveAll(this);
  GameDelegates::OnDataSync.Add(this, &DailyRewardInitilizer::OnDayChecked);
}

// Updates the open calendar if a new day has begun, or if another device has claimed today's gift.
void DailyRewardInitilizer::OnDayChecked() {
  // The button tells what is drawn: it is disabled when today's gift shows as claimed.
  const bool showsClaimed = !collectButton->IsInteractable();
  // Unequal values mean that the window is right, as one says "claimed" and the other "available".
  // If both are true, the window shows a claimed gift that the store offers again. If both are
  // false, the gift was claimed elsewhere. Both cases need a new drawing.
  if (DailyRewardClaimHandler::Day() == currentDay && showsClaimed != DailyRewardClaimHandler::IsClaimAvailable())
    return;
  // During a payment the window stays as it is, because `SetScreen` clears `isClicked` and would
  // allow another claim.
  if (!isClicked) SetScreen();
}

void DailyRewardInitilizer::SetScreen() {
  isClicked = false;
  currentDay = DailyRewardClaimHandler::Day();
  // `CountToMidnight` has no end of its own. Without this stop, each new drawing would leave one
  // more countdown running.
  m_timerRoutine.Stop();
  m_timerRoutine = Run(CountToMidnight());
  // The stored streak is shown plus one, so a stored 4 appears as 5 days.
  m_streaksCount->SetPlain(Terms::Get("time.long.days", {MyDB::GetIntData(DBKeys::DailyRewardLongestStreak) + 1}));
  const std::optional<int> gift = NextGiftDay();
  if (gift) m_nextMileStoneTxt->SetPlain(Terms::Get("Day {0}", {*gift + 1}));
  // If no gift box is left in the calendar, the whole group around the text is hidden, and so is
  // the info button.
  m_nextMileStoneTxt->Object().Parent()->SetActive(gift.has_value());
  m_infoButton->SetActive(gift.has_value());
  ShowButtons();
  // Fill the list now too, not only after the delay. Otherwise an empty calendar would show for a moment.
  OnActive();
  Run(waitAndActive());
}

void DailyRewardInitilizer::ShowButtons() {
  const bool canClaim = DailyRewardClaimHandler::IsClaimAvailable();
  m_RewardCollectHolder->SetActive(canClaim);
  // If the player has just claimed yesterday's gift after midnight, today's appears at once. There is no wait to count
  // down.
  const bool isOfToday = DailyRewardClaimHandler::Date() >= GameUtilities::Now().Date();
  m_CollectTimerBtn->SetActive(!canClaim && isOfToday);
  collectButton->SetInteractable(canClaim);
  // `currentDay` counts from 0, so the button shows on indexes 0 to 6, which are days 1 to 7.
  adButton->SetActive(currentDay < kDaysWithAd && GameUtilities::HasAdProvider());
}

Routine DailyRewardInitilizer::waitAndActive() {
  co_await UnscaledSeconds(kFillDelay);
  OnActive();
}

void DailyRewardInitilizer::OnActive() {
  // The first call appends the cells, and later calls overwrite them. The vector thus stays at
  // `MaxRewardDays` entries, however often the window is drawn.
  SetData(!cells.empty());
  Run(ReloadOnActive());
}

void DailyRewardInitilizer::SetData(bool isupdate) {
  for (int index = 0; index < MaxRewardDays; ++index) SetCell(index, isupdate);
}

void DailyRewardInitilizer::SetCell(int index, bool isupdate) {
  (isupdate ? cells[index] : cells.emplace_back()) = {index, StatusOf(index)};
}

Routine DailyRewardInitilizer::ReloadOnActive() {
  Log::Info("Playtime ScrollRect Reload Data");
  list->GetScroll().SetEnabled(false);
  List::Source days;
  days.count = [] { return MaxRewardDays; };
  // Reads `cells` and `calendar` at the time of the fill, so a cell filled after a claim gets the
  // new status without a new source.
  days.fill = [this](GameObject& cell, int day) {
    cell.Get<DailyRewardContainer>()->UpdateData(cells[day], calendar.Item(day));
  };
  list->SetSource(std::move(days));
  // Scroll to today now too, not only after the delay. Otherwise the first days would show for a moment.
  list->ShowItem(std::min(currentDay, MaxRewardDays - 1));
  co_await UnscaledSeconds(kScrollRest);
  list->GetScroll().SetEnabled(true);
  co_await UnscaledSeconds(kCentreDelay);
  // `currentDay` can be past the last cell. For index 99 the list shows cell 98.
  list->ShowItem(std::min(currentDay, MaxRewardDays - 1));
}

TabStatus DailyRewardInitilizer::StatusOf(int day) const {
  // Days before today count as claimed even if their gift was missed, since it can't be claimed
  // any more.
  if (day > currentDay) return TabStatus::Default;
  return day == currentDay && DailyRewardClaimHandler::IsClaimAvailable() ? TabStatus::ReadyToClaim
                                                                          : TabStatus::Claimed;
}

std::optional<int> DailyRewardInitilizer::NextGiftDay() const {
  // Starts at today, even if its gift is already claimed, and returns the first day with several
  // items. If today is index 3 and only indexes 2 and 6 have several, the result is 6. The reward
  // after the last day isn't searched.
  for (int day = currentDay; day < calendar.RewardCount(); ++day) {
    if (calendar.Item(day).size() > 1) return day;
  }
  return std::nullopt;
}

void DailyRewardInitilizer::OnInfoButtonClicked() {
  if (const std::optional<int> gift = NextGiftDay()) DailyReturns::ShowBubble(calendar.Item(*gift), *m_infoButton);
}

Routine DailyRewardInitilizer::CountToMidnight() {
  while (true) {
    const std::string text = DurationText::Plain(GlobalTimerScript::GetTimer24().Span());
    for (const Ref<Text>& label : m_timerText) label->SetPlain(text);
    co_await Seconds(1);
  }
}

void DailyRewardInitilizer::_OnCollectButtonClicked() {
  if (isClicked) return;
  // `isClicked` isn't set until `OnCollectButtonClicked` runs, so that method tests it again for
  // presses that got past the test above.
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, [this] { OnCollectButtonClicked(false); }},
                                                                  false);
}

void DailyRewardInitilizer::_WatchAds() {
  if (isClicked) return;
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &DailyRewardInitilizer::WatchAds}, false);
}

void DailyRewardInitilizer::WatchAds() {
  // Must be set before the video starts, because `NoteEarned` reads it without a check.
  promised = TodaysGift(true);
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::DailyBonus);
}

void DailyRewardInitilizer::NoteEarned() {
  if (isClicked) return;
  // If the video began on the 5th and the calendar has moved on to the 6th, this is false. The
  // gift of the 5th is then taken with its own date, and the one of the 6th stays open.
  const bool isToday = promised->date == DailyRewardClaimHandler::Date();
  // If another device has claimed today's gift during the video, the player still gets a second gift for the video.
  isToday && !DailyRewardClaimHandler::IsClaimAvailable() ? void(taken = TodaysGift(false)) : Take(*promised);
  // Both branches above have filled `taken`: with the doubled gift, or with the plain one if
  // today's was already claimed.
  UnusedPayment::NoteVideo(taken->rewards);
}

void DailyRewardInitilizer::GiveAdWatchReward() {
  // Pays what `NoteEarned` left in `taken`. If that is empty and today's gift is still open, it
  // claims and pays the doubled one here.
  OnCollectButtonClicked(true);
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::DailyBonus,
                                                 calendar.Item(DailyRewardClaimHandler::Day()));
}

void DailyRewardInitilizer::OnCollectButtonClicked(bool _2xReward) {
  // A gift in `taken` must pass although the store already says "claimed", because `NoteEarned`
  // stored that claim before the payment.
  if (isClicked || (!taken && !DailyRewardClaimHandler::IsClaimAvailable())) return;
  isClicked = true;
  // Stores the claim before the payment, so a gift that is paid is no longer open in the store.
  if (!taken) Take(TodaysGift(_2xReward));
  // Empties `taken` while reading it, so that the same gift can't be paid again by a later call.
  const Gift gift = *std::exchange(taken, {});
  Grant(gift.day, gift.rewards, _2xReward ? *adButton : collectButton->Object());
  ShowButtons();
  SetData(!cells.empty());
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Daily_Reward);
  OnRewardClaimEvent.Raise(gift.day);
  DailyReturns::WriteToCloud(*FirebaseData);
}

DailyRewardInitilizer::Gift DailyRewardInitilizer::TodaysGift(bool doubled) const {
  const int day = DailyRewardClaimHandler::Day();
  // Copies the items, so doubling 50 to 100 below leaves the calendar at 50.
  Gift gift{day, DailyRewardClaimHandler::Date(), calendar.Item(day)};
  for (ItemAmountPair& reward : gift.rewards) reward.amount *= doubled ? 2 : 1;
  return gift;
}

void DailyRewardInitilizer::Take(const Gift& gift) {
  taken = gift;
  // May set the stored day back to 0, which is why the gift carries its own day for the payment.
  DailyRewardClaimHandler::NoteClaimed(gift.date, gift.rewards);
}

void DailyRewardInitilizer::Grant(int day, const Rewards& rewards, const GameObject& pressed) {
  const Callback<> close(this, &DailyRewardInitilizer::OnCloseButtonClicked);
  if (day >= calendar.RewardCount()) return SidePanelPopUp::MoveItemInChest(rewards, close);
  // `rewards[0]` is read only in this branch, so an empty list does no harm here. The side panel
  // gets no callback, so a timer closes the window instead.
  if (rewards.size() == 1) {
    // Let coins fly to the counter in this window. The side panel's counter would cover the text with the streak.
    const bool isCoins = rewards[0].itemType == RewardableItemEnum::Coin;
    if (isCoins) SidePanelPopUp::SetDataForAnimation(true, false, false, false, false, false, true, &purse->Icon());
    SidePanelPopUp::MoveItemInSidePanel(rewards[0], pressed.Position());
    if (isCoins) purse->Receive(rewards[0].amount, pressed.Position());
    Tween::After(this, kCloseAfterSeconds, [this] { OnCloseButtonClicked(); }).SetScaled();
  } else {
    SidePanelPopUp::MoveItemInScreen(rewards, close);
  }
  CollectTargetEvent(day, rewards);
  DailyReturns::RecordGrant("Daily100Day", "DailyReward", day, rewards);
}

void DailyRewardInitilizer::OnCloseButtonClicked() {
  isClicked = false;
  // The timer, a callback and the close button can all lead here, so a window that is already
  // closing is left alone.
  if (!IsClosing()) Close();
}

void DailyRewardInitilizer::CollectTargetEvent(int target, const Rewards& rewards) {
  DailyReturns::ReportTarget(ByteBrewEventsHeader::Daily100Days, target, rewards);
  if (target == MaxRewardDays) CompletEvent();
  // Report the start at the first claim since day 1, because many players first open the calendar on a later day.
  const std::optional<DateTime> begun = DateTime::Parse(SPrefs::GetString(EventStartKey));
  // The date subtracted to is that of index 0 in this run. For index 4 claimed on the 10th it is
  // the 6th: a start stored on the 5th belongs to an earlier run and is reported again, but one
  // from the 6th on is not. A missing or unreadable date counts as no start.
  if (!begun || *begun < GameUtilities::Now().Date().AddDays(-target)) StartEvent();
}

void DailyRewardInitilizer::StartEvent() {
  if (IsStartEntryAlreadyAdded()) return;
  DailyReturns::ReportStart(ByteBrewEventsHeader::Daily100Days);
  // `DateTime::Parse` must be able to read this text. Otherwise the start would count as never
  // sent and be reported again.
  SPrefs::SetString(EventStartKey, GameUtilities::Now().ToText("MM/dd/yyyy HH:mm:ss"));
}

void DailyRewardInitilizer::CompletEvent() {
  if (IsCompleteEntryAlreadyAdded()) return;
  DailyReturns::ReportComplete(ByteBrewEventsHeader::Daily100Days);
  SPrefs::SetString(EventCompleteKey, GameUtilities::Now().ToText("MM/dd/yyyy HH:mm:ss"));
}

bool DailyRewardInitilizer::WasSentToday(const char* key) {
  const std::optional<DateTime> sent = DateTime::Parse(SPrefs::GetString(key));
  // Compares calendar dates, not a span of 24 hours. An entry from 23:59 no longer counts two
  // minutes later.
  return sent && sent->Date() == GameUtilities::Now().Date();
}

void DailyRewardInitilizer::AddCheatDay() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  // Changes only the store. An open window shows the new day at its next drawing.
  MyDB::SETDATA(DBKeys::DailyRewardDayIndex, _cheatDay);
  MyDB::SETDATA(DBKeys::DailyRewardClaimed, 0);
  ToastMessageController::Show("Changed Daily Reward!");
}
