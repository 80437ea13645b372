#include "game/level/course/Match3GameplayStateManager.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimiViewMove.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/sound/Match3SoundController.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerBoostTrailCreateComponent.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/core/views/LevelEndingSkipCanvasCompo.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/GamePlayCharacterPlayAnimationManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/level/course/BoardEntrance.h"
#include "game/level/course/EndingShow.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/goals/LevelGoalsStartPanel.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/progress/LevelPay.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/record/WonLevel.h"
#include "game/level/reports/LevelReports.h"
#include "game/level/success/LevelSuccessPopup.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/AccountPort.h"
#include "game/ports/BoosterRushPort.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/EventScreensPort.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/shell/widgets/LCom_EffectLoad.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(Match3GameplayStateManager);

namespace {

constexpr char kStartLock[] = "Start";
constexpr char kDuelPanel[] = "DavazuzevIveza_GamePlayStartPanel";
constexpr char kOutOfMovesPopup[] = "OutOfMovePopUp";

constexpr float kGoalsShownSeconds = 0.9f;
constexpr float kGoalsLeaveSeconds = 0.5f;
constexpr float kBeforeBoosters = 0.2f;
constexpr float kAfterWin = 1;
constexpr float kEndPanelSeconds = 2.5f;
constexpr float kEndPanelEnterSeconds = 0.4f;
constexpr float kEndPanelLeaveSeconds = 0.4f;
constexpr float kAfterEndPanel = 0.25f;
constexpr float kBeforeOutOfMoves = 0.5f;
constexpr float kBeforeNextAutoPlay = 0.5f;

constexpr int kFirstLevelWithEnding = 2;
constexpr int kMaxMovesForEnding = 499;
// The ending leaves at least this many candies as they are, and turns only others into power-ups.
constexpr int kCandiesKept = 10;
// Sorted by when players learn them. Up to level 2 only the rockets are used, from level 3 also propellers, from level
// 4 also bombs.
constexpr DropItemType kSparePowerUps[] = {DropItemType::RocketHorizontal, DropItemType::RocketVertical,
                                           DropItemType::Propeller, DropItemType::Bomb};
constexpr int kRocketKinds = 2;
constexpr float kMultiColorSpread = 0.2f;
constexpr float kBetweenFirings = 0.1f;
constexpr float kBeforeFiring = 1.5f;
// In seconds. By then the last spare move has landed on the board.
constexpr float kBeforeCharging = 0.6f;

MyCandyLevelMaster& Master() { return *MyCandyLevelMaster::Instance; }
Match3MyTargetItemManager& Goals() { return *Match3MyTargetItemManager::Instance; }
Match3LimitsDataManager& Moves() { return *Match3LimitsDataManager::Instance; }
GameplayCandyHintsManager& Hints() { return *GameplayCandyHintsManager::Instance; }
MyMatch3LevelResultTracker& Results() { return *MyMatch3LevelResultTracker::Instance; }
int PlayerLevel() { return MyMockScoreManager::Instance->GetLevel(); }
bool IsTipLevel() { return UnlockPort::Get().IsCurrentLevelTip(); }

ExchangeDataBase Score(ScoreTypeEnum type, int amount) { return {ExchangeTypeEnum::Score, int(type), amount}; }

int AmountOf(const std::optional<ExchangeDataBase>& reward) { return reward ? reward->Value : 0; }

void RecordWin() {
  Results().OnMatch3LevelEnd(LevelResultType::Win, Moves().GetRemainingMoves(),
                             Master().currentLevelNoData->totalMoves);
  Results().RegisterLevelWinTime();
}

void SendWinStatistics(bool isTip) {
  Match3LogManager* const log = Match3LogManager::Instance;
  if (!log) return;
  if (isTip) return log->SendTipLevelCompleteDebug();
  log->SendLevelCompleteDebugs();
  log->SendLevelDebugs();
}

bool Fire(SquarePos square) {
  return MyPowerBoostHandler::Instance && MyPowerBoostHandler::Instance->UsePowerBoost(square);
}

Routine FireInTurn(std::vector<SquarePos> squares) {
  Match3GameplayStateManager::SortAllSquarePositions(squares);
  for (const SquarePos square : squares) {
    Fire(square);
    co_await Seconds(kBetweenFirings);
  }
}

// Shows the ribbon that says that all goals are met. A touch makes it leave early.
Routine ShowGoalsMet(Ref<GameObject> panel, bool hasEnding) {
  panel->SetActive(true);
  co_await Seconds(kEndPanelEnterSeconds);
  EndingShow::Wave();
  const double leavesAt = Clock::Now() + kEndPanelSeconds - kEndPanelEnterSeconds - kEndPanelLeaveSeconds;
  co_await Until([&] { return Clock::Now() >= leavesAt || Input::TouchBegan(); });
  panel->Get<Animator>()->Play("Leave");
  if (hasEnding) EndingShow::Charge(PowerUpSquares::Uncovered());
  co_await Seconds(kEndPanelLeaveSeconds);
  panel->SetActive(false);
}

}  // namespace

void Match3GameplayStateManager::Describe(Description<Match3GameplayStateManager>& type) {
  using Self = Match3GameplayStateManager;
  type.Inject(&Self::m_popupManager)
      .Inject(&Self::m_loadingController)
      .Field("m_gamePlayCharacterPlayAnimController", &Self::m_gamePlayCharacterPlayAnimController)
      .Field("entrance", &Self::entrance)
      .Field("m_goalsStartPanel", &Self::m_goalsStartPanel)
      .Field("m_skipEndingCanvasCompo", &Self::m_skipEndingCanvasCompo)
      .Field("m_goalsEndPanel", &Self::m_goalsEndPanel)
      .Field("m_musicCompo", &Self::m_musicCompo)
      .Field("m_powerUpTrailObj", &Self::m_powerUpTrailObj)
      .Field("m_powerUpTrailStartTransform", &Self::m_powerUpTrailStartTransform)
      .Field("powerUpCreateParticle", &Self::powerUpCreateParticle)
      .Call("DebugFail", &Self::DebugFail)
      .Call("DebugEnd", &Self::DebugEnd);
}

void Match3GameplayStateManager::PlayLevel(const Match3BoosterItemSelection& selectedItemBoosters) {
  const int level = Master().GetLevelNumberToLoad();
  if (!DevToolsPort::Get().CanCheat() && !Master().GetLevelData(level))
    return void(Run(LevelExit::LeaveMissingLevel()));
  if (Master().IsLevelRandom()) Results().Register_RandomMode();
  if (IsTipLevel()) {
    Master().LoadLevel(level, CandyLevelTypeEnum::Tip);
  } else {
    Master().LoadLevel(level, selectedItemBoosters);
  }
  LockUserInterActionActions(kStartLock, this);
  LevelEventsPort::Get().ResetLevelWinDependentEventProgress();
  Run(ShowGoalsStartPopupIE());
  AccountPort::Get().MergeCloudBalances();
  // An earlier win may still be unpaid, if its ending was interrupted.
  WonLevel::Pay();
  WonLevel::Settle();
  Moves().LifeUsedForLevelPlay();
  LevelReportPort::Get().LogEvent_LevelEntry(PlayerLevel());
}

void Match3GameplayStateManager::ClearData() {
  m_boardState = BoardStateEnum::Unlocked;
  inputLocks.Clear();
  isSuccessShown = isLeft = false;
  StopAll();
  entrance->Finish();
  DeActivateSkipEnding({});
  m_goalsStartPanel->Object().SetActive(false);
  m_goalsEndPanel->SetActive(false);
  HideOffer();
}

void Match3GameplayStateManager::HideOffer() {
  if (GamePopup* const offer = m_popupManager->FindOpen(kOutOfMovesPopup)) m_popupManager->Hide(offer);
}

void Match3GameplayStateManager::RegisterMove() {
  if (IsComplete() || !IsSureToWin()) return;
  const WonLevel::Reward reward{.stars = LevelSuccessPopup::kBonusLevelStars,
                                .coins = LevelPay::CoinsForWinning() + Goals().targetsItemView->extraCoinAmount};
  const bool movesPlayerOn = !Master().IsLevelRandom() && !IsTipLevel();
  movesPlayerOn ? WonLevel::BeSure(reward) : WonLevel::Owe(reward);
  LevelEventsPort::Get().CountWonLevel(reward.stars);
}

// Coins can still land after a bonus level is won. Adds them to the stored reward.
void Match3GameplayStateManager::OnLateUpdate() {
  // While the scene closes, the other managers are gone before this one.
  if (!Match3MyTargetItemManager::Instance) return;
  const int coins = Goals().targetsItemView->extraCoinAmount;
  if (std::exchange(landedCoins, coins) == coins || isSuccessShown || !IsSureToWin()) return;
  if (!IsComplete()) return RegisterMove();
  OweRewards(CoinsOfTheRest());
}

// An ad can add moves after the last one was made. A level that is stored as won stays won all the same.
bool Match3GameplayStateManager::IsSureToWin() const {
  return Goals().IsCurrentLevelBonusLevel() && (!Moves().CanMoveItem() || WonLevel::IsNoted());
}

BoardStateEnum Match3GameplayStateManager::BoardState() const {
  return m_boardState == BoardStateEnum::Unlocked && CurrentBoardStateLocked() ? BoardStateEnum::Lock : m_boardState;
}

void Match3GameplayStateManager::ContinueLevel() {
  if (IsComplete() || isLeft) return;
  m_boardState = BoardStateEnum::Unlocked;
  failSequence.Stop();
  // While the player is paying for moves in the popup, leave it open. It closes by itself when the moves have arrived.
  const auto* const offer = m_popupManager->GetActivePopup<OutOfMovePopUp>();
  if (!offer || !offer->IsAwaitingMoves()) HideOffer();
}

void Match3GameplayStateManager::LeaveLevel() {
  isLeft = true;
  if (!IsComplete()) m_boardState = BoardStateEnum::Fail;
  StopAll();
  Hints().ClearData();
  Master().EndPlay();
}

Routine Match3GameplayStateManager::ShowGoalsStartPopupIE() {
  Hints().DeActivateHints();
  entrance->Prepare();
  co_await While([&] { return m_loadingController->IsLoading(); });
  if (EventScreensPort::Get().IsDuelRunning()) {
    const Ref<GamePopup> panel = m_popupManager->Show(kDuelPanel);
    co_await While([&] { return bool(panel); });
  }
  m_goalsStartPanel->Object().SetActive(true);
  m_goalsStartPanel->Init();
  m_goalsStartPanel->Show();
  entrance->Play();
  co_await Seconds(kGoalsShownSeconds);
  m_goalsStartPanel->Hide();
  co_await Seconds(kGoalsLeaveSeconds);
  entrance->Finish();
  m_musicCompo->StartLevelMusic();
  m_goalsStartPanel->Object().SetActive(false);
  if (!MyBoardManager::Instance->IsMultipleBoard()) co_return OfferExtraMoves();
  MyBoardManager::Instance->StartMultipleBoardAnimation({this, &Match3GameplayStateManager::OfferExtraMoves});
}

void Match3GameplayStateManager::OfferExtraMoves() {
  LevelScreenExtraMoveHandler* const offers = LevelScreenExtraMoveHandler::Instance;
  if (!offers || !offers->isExtraMoveAdWathed()) return ShowExtraMovePanel();
  offers->AddExtraMove({this, &Match3GameplayStateManager::ShowExtraMovePanel});
}

void Match3GameplayStateManager::ShowExtraMovePanel() {
  LevelScreenExtraMoveHandler* const offers = LevelScreenExtraMoveHandler::Instance;
  if (!offers || !offers->canShowExtraMovePopup()) return StartBoardCheck();
  offers->ShowExtraMovePanel({this, &Match3GameplayStateManager::StartBoardCheck});
}

Routine Match3GameplayStateManager::CheckBoardIE() {
  if (Match3TutorialController* const tutorials = Match3TutorialController::Instance;
      tutorials && tutorials->HasTutorial()) {
    OpenPlay();
    co_return tutorials->StartTutorials();
  }
  const Ref<MyMatch3BoosterManager> boosters = MyMatch3BoosterManager::Instance;
  const bool anyChosen = boosters && boosters->CheckAnyBoosterSelected();
  const bool anyDue = anyChosen || BoosterRushPort::Get().BoosterRushCurrentLevel() >= 1;
  if (!boosters || !anyDue || Master().currentLevelModel->activeBoostersAt != 0) co_return OpenPlay();
  co_await Seconds(kBeforeBoosters);
  const Callback<> placed(this, &Match3GameplayStateManager::OpenPlay);
  if (anyChosen) co_return boosters->ActiveBoosters(placed);
  boosters->ActiveStreakBoosters(placed);
}

void Match3GameplayStateManager::OpenPlay() {
  UnlockUserInterActions(kStartLock);
  Hints().ActivateHints();
}

void Match3GameplayStateManager::CompleteLevel() {
  if (IsComplete() || isLeft) return;
  if (const auto controls = Match3UserControls::Instance; controls && controls->PostponeWin()) return;
  if (DevToolsPort::Get().IsAutoPlaying()) {
    if (!Goals().AreAllTargetsItemComplete()) return;
    Tween::After(this, kBeforeNextAutoPlay, [] { DevToolsPort::Get().AutoPlayNextLevel(true); });
    return;
  }
  const bool isTip = IsTipLevel();
  m_gamePlayCharacterPlayAnimController->ClapAnimationPlay();
  m_boardState = BoardStateEnum::Complete;
  AccountPort::Get().MergeCloudBalances();
  failSequence.Stop();
  Hints().ClearData();
  Master().OnLevelComplete();
  LevelReportPort::Get().LogEvent_LevelWin(PlayerLevel(), Moves().GetRemainingMoves());
  m_musicCompo->OnLevelSuccess();
  Results().ResultCommented = false;
  if (!isTip) RecordWin();
  ComputeRewards();
  DevToolsPort::Get().OnMatch3LevelComplete();
  if (MyMatch3ItemSpawnController::Instance) MyMatch3ItemSpawnController::Instance->SetCheckForAdditionalDropMode();
  if (!DevToolsPort::Get().IsLevelTestRunning()) Run(ShowGoalsCompletePopupIE());
  SendWinStatistics(isTip);
  if (!isTip) Results().Reset_TryCount();
}

void Match3GameplayStateManager::ComputeRewards() {
  m_starData = m_coinData = m_extraCoinData = std::nullopt;
  if (Goals().isTargetItemExist && !Master().IsLevelRandom()) {
    m_starData = Score(ScoreTypeEnum::Star, Master().currentLevelNoData->rewardStar);
  }
  if (Goals().isTargetItemExist || Goals().IsCurrentLevelBonusLevel()) {
    m_coinData = Score(ScoreTypeEnum::Coin, LevelPay::CoinsForWinning());
  }
}

// Returns the coins for skipping the rest of the ending: one for each move and power-up that is left, and those that
// are still flying.
int Match3GameplayStateManager::CoinsOfTheRest() const {
  return Moves().GetRemainingMoves() + int(PowerUpSquares::Uncovered().size()) + Goals().GetActiveCoinItemTweenAmount();
}

// Stores the reward of this win. `coinsToCome` are the coins that the ending will still bring. They are stored too,
// because the game may be closed at any moment.
WonLevel::Reward Match3GameplayStateManager::OweRewards(int coinsToCome) {
  const int collected = Goals().targetsItemView->extraCoinAmount;
  if (collected > 0) m_extraCoinData = Score(ScoreTypeEnum::Coin, collected);
  const bool getsBonusStar = !m_starData && Goals().IsCurrentLevelBonusLevel();
  const WonLevel::Reward reward{.stars = getsBonusStar ? LevelSuccessPopup::kBonusLevelStars : AmountOf(m_starData),
                                .coins = AmountOf(m_coinData) + AmountOf(m_extraCoinData) + coinsToCome};
  WonLevel::Owe(reward);
  return reward;
}

// Stores everything about the win in one frame, and therefore in one transaction.
void Match3GameplayStateManager::CommitWin(bool hasEnding) {
  LevelReports::GoalsMet();
  const WonLevel::Reward reward = OweRewards(hasEnding ? CoinsOfTheRest() : 0);
  if (IsTipLevel()) {
    UnlockPort::Get().IncreaseTipLevel();
  } else {
    LifeManager::Instance->GainLife(1, LifeManager::kWonReason, 0, Match3LogManager::Instance->GenerateLogExtras());
    if (!Master().IsLevelRandom()) MyMockScoreManager::Instance->IncreaseAndCommitLevel();
  }
  if (hasEnding) LevelEventsPort::Get().IncreaseDailyHuntMovesAddOn(Moves().GetRemainingMoves());
  LevelEventsPort::Get().CountWonLevel(reward.stars);
  // Save the win now, not after the ending. The player may close the game during the ending and go on with another
  // device.
  AccountPort::Get().SaveWin();
}

bool Match3GameplayStateManager::HasEnding() const {
  return Goals().IsCurrentLevelBonusLevel() || (Master().currentLevelNo >= kFirstLevelWithEnding &&
                                                Moves().GetRemainingMoves() <= kMaxMovesForEnding && !IsTipLevel());
}

Routine Match3GameplayStateManager::ShowGoalsCompletePopupIE() {
  const bool hasEnding = HasEnding();
  Match3LimiViewMove::ShowFiveMove = false;
  Moves().moveItemLimitView->UpdateMoveLimitView();
  CommitWin(hasEnding);
  EndingShow::Cheer(m_gamePlayCharacterPlayAnimController->Object());
  // In a level with goals, ShowGoalsMet starts the wave.
  if (!Goals().isTargetItemExist) EndingShow::Wave();
  co_await Seconds(kAfterWin);
  co_await BoardRest::Wait();
  m_musicCompo->OnWinning();
  if (Goals().isTargetItemExist) {
    Goals().targetsItemView->SetCoinItemView();
    co_await ShowGoalsMet(m_goalsEndPanel, hasEnding);
  }
  co_await Seconds(kAfterEndPanel);
  Moves().SetMovesLeftAndLevelCompleted(Moves().GetRemainingMoves());
  if (!hasEnding) co_return ShowLevelSuccessPopup();
  ActivateSkipEnding();
  Run(UseRemainingPowerUpsIE());
}

void Match3GameplayStateManager::ShowLevelSuccessPopup() {
  if (std::exchange(isSuccessShown, true)) return;
  DebugClass::DebugMessageWithColor("ShowLevelSuccessPopup", "yellow");
  OweRewards(0);
  LevelReportPort::Get().AddEntryForMovesLeftAfterLevelCompleted(Moves().GetMovesRemainingAfterLevelCompleted());
  Run(OpenSuccessPopup());
}

Routine Match3GameplayStateManager::OpenSuccessPopup() {
  co_await WaitUntilNoPopup();
  LevelSuccessPopup* const popup = m_popupManager->Show<LevelSuccessPopup>();
  if (popup) popup->Init(m_starData, m_coinData, m_extraCoinData, false);
}

// Waits until no popup is open. Call this before the level opens a popup by itself. Otherwise that popup could appear
// over the shop or an offer, and take a press that was meant for what lies below it.
Routine Match3GameplayStateManager::WaitUntilNoPopup() {
  co_await While([&] { return m_popupManager->IsAnyPopupOpen(); });
}

void Match3GameplayStateManager::ShowPiggiyBankAnimation(Callback<> actionToCallAfterAnimation) {
  ShopPort::Get().ShowPiggyBankAfterWin(std::move(actionToCallAfterAnimation));
}

void Match3GameplayStateManager::FailLevel() {
  if (HasEnded()) return;
  m_boardState = BoardStateEnum::Fail;
  failSequence = Run(ShowFailPopupIE());
  Hints().ClearData();
  if (Match3LogManager::Instance) Match3LogManager::Instance->SendLevelDebugs();
}

// Waits until the board is at rest, then opens the out-of-moves popup. ContinueLevel, CompleteLevel and LeaveLevel stop
// this routine.
Routine Match3GameplayStateManager::ShowFailPopupIE() {
  co_await Seconds(BoardRest::kPollSeconds);
  while (AreBeltsWaiting()) co_await Seconds(BoardRest::kPollSeconds);
  co_await BoardRest::Wait();
  m_musicCompo->OnOutOfMoves();
  DevToolsPort::Get().OnMatch3LevelFail();
  co_await WaitUntilNoPopup();
  Moves().moveItemLimitView->Shake();
  co_await Seconds(kBeforeOutOfMoves);
  co_await WaitUntilNoPopup();
  m_popupManager->Show(kOutOfMovesPopup);
  GameUtilities::LoadRewardedAd(WatchAdTypes::OutOfMove);
}

void Match3GameplayStateManager::ActivateSkipEnding() {
  if (Master().currentLevelNo < GameConfigManager::Instance->GetIntConfiguration("SkipEnding.MinLevel", 1)) return;
  m_isSkipActivate = true;
  m_skipEndingCanvasCompo->Object().SetActive(true);
  m_skipEndingCanvasCompo->AnimateShow();
}

void Match3GameplayStateManager::DeActivateSkipEnding(Callback<> action) {
  if (!std::exchange(m_isSkipActivate, false)) return;
  const auto finish = [this, action] {
    m_skipEndingCanvasCompo->Object().SetActive(false);
    action();
  };
  m_skipEndingCanvasCompo->AnimateHide({this, finish});
}

void Match3GameplayStateManager::SkipEnding() {
  DeActivateSkipEnding({this, [this] {
                          if (isSuccessShown || !IsComplete()) return;
                          CashInTheRest();
                        }});
}

void Match3GameplayStateManager::CashInTheRest() {
  if (isSuccessShown || !IsComplete()) return;
  StopAll();
  Goals().targetsItemView->extraCoinAmount += CoinsOfTheRest();
  DeActivateSkipEnding({});
  ShowLevelSuccessPopup();
}

Routine Match3GameplayStateManager::UseRemainingPowerUpsIE() {
  if (LCom_EffectLoad::Instance) LCom_EffectLoad::Instance->IsLevelCompleted = true;
  co_await FireMultiColorBoosters();
  // The pieces that were fired last time. If the same ones are still there, they cannot be fired, and the ending goes
  // on without them.
  std::vector<int> tried;
  while (true) {
    const std::vector<SquarePos> squares = PowerUpSquares::Uncovered();
    const std::vector<int> pieces = PowerUpSquares::PiecesOn(squares);
    if (pieces == tried) break;
    if (!BoardRest::IsBusy()) tried = pieces;
    co_await FireInTurn(squares);
    co_await BoardRest::Wait();
    OweRewards(CoinsOfTheRest());
  }
  co_await BoardRest::Wait();
  Run(UseRemainingMovesIE());
}

Routine Match3GameplayStateManager::FireMultiColorBoosters() {
  std::vector<int> tried;
  while (true) {
    const std::vector<SquarePos> squares = PowerUpSquares::Uncovered(DropItemType::MultiColorBooster);
    const std::vector<int> pieces = PowerUpSquares::PiecesOn(squares);
    if (pieces.empty() || pieces == std::exchange(tried, pieces)) co_return;
    for (const SquarePos square : squares) {
      Tween::After(this, Random::Range(0.f, kMultiColorSpread), [square] { Fire(square); });
    }
    co_await Seconds(kMultiColorSpread);
  }
}

Routine Match3GameplayStateManager::UseRemainingMovesIE() {
  const int PendingMoves = Moves().GetRemainingMoves();
  Match3LimiViewMove::ShowFiveMove = false;
  std::vector<SquarePos> squarePosList = PowerUpSquares::Candidates();
  squarePosList.resize(size_t(std::max(std::min(int(squarePosList.size()) - kCandiesKept, PendingMoves), 0)));
  // No move is left, or the board has no room for more power-ups. CashInTheRest also pays the coins that are still
  // flying.
  if (squarePosList.empty()) co_return CashInTheRest();
  for (const SquarePos target : squarePosList) {
    const float pause = LaunchTrail(target);
    Moves().TriggerMove();
    Moves().moveItemLimitView->Shake();
    Audio::Play("level/bonus-move");
    co_await Seconds(pause);
  }
  co_await Seconds(kBeforeCharging);
  SortAllSquarePositions(squarePosList);
  EndingShow::Charge(squarePosList);
  co_await Seconds(kBeforeFiring - kBeforeCharging);
  co_await FireInTurn(squarePosList);
  co_await BoardRest::Wait();
  LevelEventsPort::Get().IncreaseDailyHuntMovesAddOn(Moves().GetRemainingMoves());
  Run(UseRemainingPowerUpsIE());
}

float Match3GameplayStateManager::LaunchTrail(SquarePos target) {
  GameObject* const trail = BoardEffects::Spawn(m_powerUpTrailObj, m_powerUpTrailStartTransform->Position());
  if (!trail) {
    CreateRandPowerUpAtCellPos(target);
    return 0;
  }
  PowerBoostTrailCreateComponent& flight = *trail->Get<PowerBoostTrailCreateComponent>();
  const auto land = [this, target] {
    if (!isSuccessShown) CreateRandPowerUpAtCellPos(target);
  };
  flight.FlyTo(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(target), {this, land});
  return flight.durationBetween;
}

void Match3GameplayStateManager::CreateRandPowerUpAtCellPos(SquarePos position) {
  DebugClass::DebugNormalMessage("CreateRandomPowerUpAt:: ", position);
  BoardEffects::Play(powerUpCreateParticle, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position));
  DropCandyItemContainerController& containers = *DropCandyItemContainerController::Instance;
  containers.DestroyContainerOf(containers.RemoveContainerAt(position.squareItemModel()));
  const int known = std::clamp(Master().currentLevelNo, kRocketKinds, int(std::size(kSparePowerUps)));
  const DropItemType kind = kSparePowerUps[Random::Range(0, known)];
  DropCandyItemManager::Instance->CreatePowerBoost(position, kind, true, {}, {});
}

std::vector<MyBoardItemSquareModel*> Match3GameplayStateManager::GetRandomPowerUpPosList() const {
  std::vector<MyBoardItemSquareModel*> squares;
  for (const SquarePos position : PowerUpSquares::Candidates()) squares.push_back(position.squareItemModel());
  return squares;
}

std::vector<SquarePos> Match3GameplayStateManager::GetPowerUpPosWithRules(int BoosterCount) const {
  return PowerUpSquares::Spread(PowerUpSquares::Candidates(), BoosterCount);
}

void Match3GameplayStateManager::SortAllSquarePositions(std::vector<SquarePos>& squarePosList) {
  std::ranges::sort(squarePosList, {}, [](SquarePos square) { return std::pair(-square.SquareRow, square.SquareCol); });
}
