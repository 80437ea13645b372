#include "game/liveops/framework/bridge/InGameEventsHandler.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/board/core/kinds/SwapType.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GameController.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/bridge/TeamQuest.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/services/accounts/cloudsave/DailyMerge.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/payouts/Payouts.h"
#include "game/startup/home/MainSceneLoader.h"

REGISTER(InGameEventsHandler);

namespace {

// How many bombs, propellers and multi-colour candies a combination of two power-ups counts as in the daily hunt.
struct HuntCredit {
  SwapType swap;
  int bombs;
  int propellers;
  int multiColours;
};

constexpr HuntCredit kHuntCredits[] = {
    {SwapType::Rocket_Bomb, 1, 0, 0},
    {SwapType::Rocket_Propeller, 0, 1, 0},
    {SwapType::Rocket_MultiColorBooster, 0, 0, 1},
    {SwapType::Bomb_Bomb, 2, 0, 0},
    {SwapType::Bomb_Propeller, 1, 1, 0},
    {SwapType::Bomb_MultiColorBooster, 1, 0, 1},
    {SwapType::Propeller_Propeller, 0, 2, 0},
    {SwapType::Propeller_MultiColorBooster, 0, 1, 1},
    {SwapType::MultiColorBooster_MultiColorBooster, 0, 0, 2},
};

bool IsPlainRocket(DropItemType type) {
  return type == DropItemType::RocketHorizontal || type == DropItemType::RocketVertical;
}

// How long after midnight a new day begins. At midnight itself the countdowns of the last day still run, so the next
// rounds would not begin. But a player who enters a level before the new day begins would play it for the last day, so
// the wait is short.
constexpr double kSecondsPastMidnight = 0.01;

int CountUp(std::string_view key) {
  const int count = MyDB::GetIntData(key) + 1;
  MyDB::SETDATA(key, count);
  return count;
}

}  // namespace

void InGameEventsHandler::Describe(Description<InGameEventsHandler>& type) {
  type.Inject(&InGameEventsHandler::FirebaseData)
      .Field("HuntDatas1", &InGameEventsHandler::HuntDatas1)
      .Field("HuntDatas2", &InGameEventsHandler::HuntDatas2);
}

const MyHuntDatas& InGameEventsHandler::GetHuntData() {
  return HuntsOf(MyDB::GetIntData(DBKeys::DailyHuntOddEventKey));
}

void InGameEventsHandler::OnCreated() {
  if (!Instance) Instance = this;
  BoardEventsPort::Provide(this);
  LevelEventsPort::Provide(this);
  TaskGoalsPort::Provide(this);
  PanelBadgesPort::Provide(&UserPanelNotification);
}

void InGameEventsHandler::OnStart() {
  GameDelegates::onplayBtnClicked.Add(this, &InGameEventsHandler::SetDaysRelatedData);
  GameDelegates::onCoinsUsedInGame.Add(this, &InGameEventsHandler::SetCoinUsedData);
  ServerClockPort::OnLeap.Add(this, [this](const ClockLeap&) {
    // Wait a frame. By then the events have gone on with the rounds that the wrong clock had interrupted.
    Tween::After(this, 0, [this] {
      DailyHunt::OnChanged.Raise();
      CheckDay();
    });
  });
  TimeCheck::OnDeviceRight.Add(this, &InGameEventsHandler::CheckDay);
  Tween::Every(this, 1, &InGameEventsHandler::FollowMidnight);
}

// Begins a new day at midnight for players who are on the main screen. Players in a level get it when they come back.
// If the last day's gift can still be claimed, the daily rewards wait, so that the gift doesn't vanish before the
// player's eyes.
void InGameEventsHandler::FollowMidnight() {
  if (!MainSceneLoader::HasStartedSession() || TimeCheck::IsTimeMismatchFound()) return;
  const DateTime today = GameUtilities::Now().AddSeconds(-kSecondsPastMidnight).Date();
  const std::optional<DateTime> counted = GlobalTimerScript::StoredMoment(DBKeys::LastGameOpenDate);
  const bool isGiftTaken = counted && counted->Date() < today && MyDB::GetIntData(DBKeys::DailyRewardClaimed) != 0;
  if (dayAtHome >= today && !isGiftTaken) return;
  dayAtHome = today;
  isGiftTaken ? CountDay() : NotePresence();
  BridgeSignals::OnDayChecked.Raise();
  if (VIPOfferManager::Instance) VIPOfferManager::Instance->GiveTodaysRewards();
}

// Stores the points that the ending of a won level has brought in this frame.
void InGameEventsHandler::OnLateUpdate() {
  if (std::exchange(hasUnstoredProgress, false)) EventCollectCalled();
}

void InGameEventsHandler::OnPause(bool paused) {
  if (!paused) return SetDaysRelatedData();
  OnQuit();
  CountDay();
}

void InGameEventsHandler::OnQuit() { PlaytimeRewards::SetPlayTimeDataOnGameClose(int(Clock::Unscaled())); }

void InGameEventsHandler::DropDestroyedCallbacks(DropItemType dropType) {
  hasUnstoredProgress = isWon;
  GrannyMissions::IncreaseScore(dropType);
  HenryFortune.IncreaseScore(dropType);
  TeamQuest::IncreaseScore(dropType);
  BridgeSignals::OnPieceDestroyed.Raise(dropType);
}

void InGameEventsHandler::BoosterUsedCallbacks(Match3BoosterType boosterType) {
  BridgeSignals::OnBoosterUsed.Raise(boosterType);
  TeamQuest::IncreaseScore(boosterType);
}

void InGameEventsHandler::SingleBoosterUseCall(DropItemType type) {
  hasUnstoredProgress = isWon;
  if (IsPlainRocket(type)) GrannyMissions::IncreaseScore(type);
  if (type == DropItemType::Propeller) BoosterUsedCallbacks(Match3BoosterType::DoublePropellers);
  DailyHunt.IncreaseDailyHuntProgress(type, 1);
}

// Counts a bomb that is combined with a rocket, whichever of the two was moved.
void InGameEventsHandler::MultipleBoosterUseCall(DropItemType types1, DropItemType types2) {
  const bool hasBomb = types1 == DropItemType::Bomb || types2 == DropItemType::Bomb;
  const bool hasRocket = IsPlainRocket(types1) || IsPlainRocket(types2);
  if (hasBomb && hasRocket) BoosterUsedCallbacks(Match3BoosterType::BombAndRocket);
}

void InGameEventsHandler::SwapCallback(SwapType swapType) {
  const auto credit = std::ranges::find(kHuntCredits, swapType, &HuntCredit::swap);
  if (credit == std::end(kHuntCredits)) return;
  DailyHunt.IncreaseDailyHuntProgress(DropItemType::Bomb, credit->bombs);
  DailyHunt.IncreaseDailyHuntProgress(DropItemType::Propeller, credit->propellers);
  DailyHunt.IncreaseDailyHuntProgress(DropItemType::MultiColorBooster, credit->multiColours);
  if (swapType != SwapType::MultiColorBooster_MultiColorBooster) return;
  DailyHunt.IncreaseDailyHuntProgress(DailyHuntEnum::ExtraCombo, 1);
  IncreaseSpringSeasonScore(1);
}

void InGameEventsHandler::MultiColorBoosterUsed(DropItemType partner, int itemCounts) {
  const bool isColour = partner >= DropItemType::BlueColor && partner <= DropItemType::RedColor;
  const bool isPowerUp = partner == DropItemType::Bomb || partner == DropItemType::Propeller || IsPlainRocket(partner);
  if (isColour || isPowerUp) IncreaseSpringSeasonScore(itemCounts);
}

void InGameEventsHandler::IncreaseSpringSeasonScore(int scoreAmount) {
  hasUnstoredProgress = isWon;
  BridgeSignals::OnSpringSeasonScore.Raise(scoreAmount);
}

void InGameEventsHandler::IncrementDavazuzevIvezaScore() { CountUp(DBKeys::DavazuzevIvezaScore); }

void InGameEventsHandler::IncreaseWrongSwipeCount(GameStuckReasons reason) {
  if (!GameController::instance) return;
  GameController::instance->IncreaseWrongSwipeCount();
  GameController::instance->SetStuckReasonString(reason);
}

void InGameEventsHandler::ResetWrongSwipeCount() {
  if (GameController::instance) GameController::instance->ResetWrongSwipeCount();
}

void InGameEventsHandler::ReportStuckPlayer() {
  if (GameController::instance) GameController::instance->FireEvent();
}

void InGameEventsHandler::ResetLevelWinDependentEventProgress() {
  isWon = false;
  GrannyMissions::ResetScore();
  HenryFortune.ResetCurrentScroe();
  BridgeSignals::OnProgressReset.Raise();
}

void InGameEventsHandler::IncreaseDailyHuntMovesAddOn(int movesLeft) {
  hasUnstoredProgress = isWon;
  DailyHunt.IncreaseDailyHuntProgress(DailyHuntEnum::MovesAddOn, movesLeft);
}

// Called before the ending of the level plays. If the game is closed during the ending, an event may be over at the
// next start, and the level would no longer count for it.
void InGameEventsHandler::CountWonLevel(int stars) {
  // A bonus level calls this several times: from its last move until all pieces have fallen.
  if (!std::exchange(isWon, true)) {
    const bool isFirstTry = MyDB::GetIntData(DBKeys::TotalTryToCompleteLevel) == 0;
    if (isFirstTry) DailyHunt.IncreaseDailyHuntProgress(DailyHuntEnum::Streak, 1);
    DailyHunt.IncreaseDailyHuntProgress(DailyHuntEnum::Superstar, stars);
    BridgeSignals::OnLevelWon.Raise(isFirstTry);
    NotePresence();
  }
  EventCollectCalled();
}

void InGameEventsHandler::GameWonCallback(bool withBooster) {
  if (MyDB::GetIntData(DBKeys::CurrentWinStreak) >= 1) GameDelegates::Raise_OnCompleteLevelWithoutFail();
  CountUp(DBKeys::CurrentWinStreak);
  if (withBooster) GameDelegates::Raise_OnCompleteLevelUsingBooster();
  MyDB::SETDATA(DBKeys::TotalTryToCompleteLevel, 0);
  BridgeSignals::OnStreakGrown.Raise();
  IncreaseSeasonPassScore();
  RecordLevelTime();
  GameDelegates::RaiseOnLevelWin();
  // The win may be from before a restart, and the main screen has already looked for prizes to claim. Make it look
  // again.
  for (const LiveEvent& event : LiveEvents::All()) BridgeSignals::OnClaimChanged.Raise(event.id);
  isWon = false;
}

void InGameEventsHandler::IncreaseSeasonPassScore() {
  GlobalVariable::IsSeasonPassKeyCollectedFromLevel = true;
  CountUp(DBKeys::SeasonPassCollectedKeysCount);
  CountUp(DBKeys::CoinPassCollectedKeysCount);
  CountUp(DBKeys::OtherPassCollectedKeysCount);
}

void InGameEventsHandler::RecordLevelTime() {
  if (!GameTimeRecord::Instance || !GameController::instance) return;
  const int seconds = int(GameController::instance->gameTime);
  GameTimeRecord::SetUserMinLevelPlayedTime(seconds);
  GameTimeRecord::SetUserMaxLevelPlayedTime(seconds);
}

void InGameEventsHandler::EventCollectCalled() {
  DailyHunt.CollectScore();
  GrannyMissions::CollectIncreasedScore();
  BridgeSignals::OnStoreProgress.Raise();
}

void InGameEventsHandler::IncreaseSuperstarProgress(int stars) {
  DailyHunt.IncreaseDailyHuntProgress(DailyHuntEnum::Superstar, stars);
  DailyHunt.CollectScore();
}

void InGameEventsHandler::GameLossCallback() {
  ResetLevelWinDependentEventProgress();
  CountUp(DBKeys::TotalTryToCompleteLevel);
  MyDB::SETDATA(DBKeys::CurrentWinStreak, 0);
  BridgeSignals::OnLevelLost.Raise();
}

const I_LevelEarnings* InGameEventsHandler::EarningsOf(AllEvents event) const {
  const auto source = earnings.find(event);
  return source == earnings.end() ? nullptr : source->second.Get();
}

std::vector<AllEvents> InGameEventsHandler::CountingEvents() const {
  std::vector<AllEvents> events;
  for (const auto& [event, source] : earnings) events.push_back(event);
  // Popups list the pass last, because it gets one key from every level.
  std::ranges::stable_partition(events, [](AllEvents event) { return event != AllEvents::Cafe_Pass; });
  return events;
}

int InGameEventsHandler::PendingProgress(AllEvents event) const {
  const I_LevelEarnings* const source = EarningsOf(event);
  return source ? source->PendingProgress() : 0;
}

bool InGameEventsHandler::OutlastsALoss(AllEvents event) const {
  const I_LevelEarnings* const source = EarningsOf(event);
  return source && source->OutlastsALoss();
}

std::optional<DropItemType> InGameEventsHandler::CountedPiece(AllEvents event) const {
  const I_LevelEarnings* const source = EarningsOf(event);
  return source ? source->CountedPiece() : std::nullopt;
}

std::shared_ptr<const Sprite> InGameEventsHandler::ProgressIcon(AllEvents event) const {
  const I_LevelEarnings* const source = EarningsOf(event);
  return source ? source->ProgressIcon() : nullptr;
}

void InGameEventsHandler::CountMapTask() { BridgeSignals::OnMapTaskDone.Raise(); }

void InGameEventsHandler::CountWatchedAd() { BridgeSignals::OnAdWatched.Raise(); }

void InGameEventsHandler::CountTeamQuestTask() { TeamQuest::IncreaseScore(EventGoalTarget::TaskComplete); }

void InGameEventsHandler::SetCoinUsedData(int amount) { BridgeSignals::OnCoinsUsed.Raise(amount); }

bool InGameEventsHandler::IsPlayTimeRewardClaimIsAvailable(std::span<const int> minutesOfBoxes) const {
  for (int box = 0; box < std::min(int(minutesOfBoxes.size()), PlaytimeRewards::kBoxCount); ++box) {
    const bool isReached = minutesOfBoxes[box] * 60 <= GameTimeRecord::TimeSinceStart;
    if (isReached && !PlaytimeReward.GetPlayTimeRewardClaimStatus(box)) return true;
  }
  return false;
}

void InGameEventsHandler::WaitAndCall(Callback<> actionToDo, float wait) {
  Tween::After(this, wait, [actionToDo = std::move(actionToDo)] { actionToDo(); });
}

void InGameEventsHandler::SetDaysRelatedData() {
  if (!TimeCheck::IsTimeMismatchFound()) CheckDay();
}

void InGameEventsHandler::CheckDay() {
  dayAtHome = GameUtilities::Now().Date();
  CountDay();
  BridgeSignals::OnDayChecked.Raise();
}

// Notes that the player was here today, so that the streak of the daily rewards goes on. Doesn't begin a new day in the
// daily rewards, because the player can still claim the last day's gift there.
void InGameEventsHandler::NotePresence() {
  if (!TimeCheck::IsTimeMismatchFound()) GlobalTimerScript::SetTimer(DBKeys::LastPresenceDate);
}

// Begins a new day in the daily rewards if the stored one is over. If the stored day is in the future, a clock was
// wrong, and Rounds::IsOver decides how long to wait.
void InGameEventsHandler::CountDay() {
  if (TimeCheck::IsTimeMismatchFound()) return;
  const std::optional<DateTime> lastCheck = GlobalTimerScript::StoredMoment(DBKeys::LastGameOpenDate);
  if (!lastCheck || Rounds::IsOver(AllEvents::Daily_Reward, lastCheck->Date(), Payouts::Round::Today())) {
    const std::optional<DateTime> presence = GlobalTimerScript::StoredMoment(DBKeys::LastPresenceDate);
    Rounds::KeepStored(AllEvents::Daily_Reward);
    GlobalTimerScript::SetTimer(DBKeys::LastGameOpenDate);
    SPrefs::DeleteKey(DBKeys::LastPresenceDate);
    // The player may have claimed today's gift already, while the clock was ahead.
    MyDB::SETDATA(DBKeys::DailyRewardClaimed, int(Payouts::IsPaid(DailyMerge::kGift, Payouts::Round::Today())));
    if (lastCheck) DailyRewardDayChange(std::max(*lastCheck, presence.value_or(*lastCheck)).Date());
  }
}

void InGameEventsHandler::DailyRewardDayChange(DateTime lastGamePlayTime) {
  // Nothing reads this value. The endless treasure uses a key that differs only in its first letter:
  // `totalSaleOfferCollectedRewardCount`. That one must survive midnight, because a run of the treasure lasts for days.
  MyDB::SETDATA(DBKeys::TotalSaleOfferCollectedRewardCount, 0);
  const DateTime today = GameUtilities::Now().Date();
  const int days = (today - lastGamePlayTime).Days();
  Log::Info("DailyReward Number Diff :: ", days);
  Log::Info("DailyReward lastGamePlayTime :: ", lastGamePlayTime.ToText());
  Log::Info("DailyReward Now :: ", today.ToText());
  if (days < 2) {
    CountUp(DBKeys::DailyRewardDayIndex);
    const int streak = CountUp(DBKeys::DailyRewardCurrentStreak);
    if (streak > MyDB::GetIntData(DBKeys::DailyRewardLongestStreak))
      MyDB::SETDATA(DBKeys::DailyRewardLongestStreak, streak);
    UserPanelNotifications::NewNotificationAdded(UserPanelButtonKind::DailyReward, 1);
    GameDelegates::Raise_DailyPlay();
  } else {
    MyDB::SETDATA(DBKeys::DailyRewardDayIndex, 0);
    MyDB::SETDATA(DBKeys::DailyRewardCurrentStreak, 0);
  }
  if (!FirebaseData->CanWriteToServer()) return;
  const auto report = [](bool written) {
    if (written) Log::Info("OtherDataWriteSuccess...");
  };
  FirebaseData->WriteOtherStringDataToServer({this, report});
  FirebaseData->WriteOtherIntDataToServer({this, report});
}
