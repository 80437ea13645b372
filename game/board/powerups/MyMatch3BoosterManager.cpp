#include "game/board/powerups/MyMatch3BoosterManager.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/board/powerups/ToolRules.h"
#include "game/board/powerups/propeller/DoublePropellerAnimationComponent.h"
#include "game/board/powerups/relays/MalletAnimationComponent.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/BoardEventsPort.h"
#include "game/ports/BoosterRushPort.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/LivesPort.h"
#include "game/ports/RewardPort.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/CameraShakeController.h"

REGISTER(MyMatch3BoosterManager);

namespace {

using enum Match3BoosterType;
using Self = MyMatch3BoosterManager;

constexpr Color kDimmedTint{0.4f, 0.4f, 0.4f, 1};
constexpr Color kPlainTint{1, 1, 1, 1};
constexpr float kTintSeconds = 0.4f;
constexpr float kFadeSeconds = 0.5f;
constexpr float kPanelDimming = 0.5f;

constexpr float kMarkerRise = 100;
constexpr float kMarkerSeconds = 0.5f;

constexpr float kSecondsBeforePlacing = 0.5f;
constexpr float kSecondsBeforeStreak = 1;
// When the double-propeller booster is placed, two propellers cross the screen. They start and end this far outside it.
constexpr float kFlyOverRunUp = 3;
constexpr float kFlyOverRunOut = 20;
constexpr float kJumpDelay = 0.5f;
constexpr float kJumpSeconds = 0.7f;
constexpr float kJumpHeight = 0.8f;

constexpr std::pair<Match3BoosterType, std::string_view> kClaimTutorials[] = {
    {BombAndRocket, "BoosterBombRocketClaim"},
    {MultiColorBooster, "BoosterMultiColorBoosterClaim"},
    {DoublePropellers, "BoosterDoublePropellerClaim"},
};

MyBoardManager& Board() { return *MyBoardManager::Instance; }
I_PlayState& State() { return *PlayState(); }
GameplayCandyHintsManager& Hints() { return *GameplayCandyHintsManager::Instance; }
Vec2 WorldPositionOf(SquarePos position) { return Board().SquarePositionToRealGlobalPosition(position); }

Self::PowerUps PowerUpsOf(Match3BoosterType booster) {
  if (booster == BombAndRocket)
    return {DropItemType::Bomb, DropItemType::RocketHorizontal, DropItemType::RocketVertical};
  if (booster == MultiColorBooster) return {DropItemType::MultiColorBooster};
  return {};
}

void LandStrike(Match3BoosterType tool, SquarePos position, bool isPaid) {
  if (tool == MagicWand) AudioManager::Play(GameplayAudioClipEnum::MagicWandShoot);
  if (CameraShakeController::instance) CameraShakeController::instance->ShakeCamera();
  if (ToolRules::Impact(tool, position)) return;
  MyMatch3BoosterManager::Instance->CreateNotUsableTween(tool, position);
  if (isPaid) DataStoreManager::SetAmount(tool, 1);
}

void ReleaseStrike(SquarePos position) {
  PowerUpBoard::RunGravity(position);
  State().UnlockUserInterActions("Tool");
  Hints().ActivateHints();
}

}  // namespace

void MyMatch3BoosterManager::OnManagerCreated() {
  AddTool(Mallet, {hammerBoosterUIitem, hammerItemPlaceholder, hammerItemAnimation, hammerNotUsableTween});
  AddTool(MagicWand, {MultiColorBoosterHammerUIitem, MultiColorBoosterHammerPlaceholder,
                      MultiColorBoosterHammerAnimation, MultiColorBoosterNotUsableTween});
  AddTool(CrossBooster,
          {crossBoosterUIitem, croosBoosterPlaceHolder, crossBoosterAnimation, crossBoosterNotUsableTween});
  AddTool(BombBooster, {bombBoosterUIitem, bombBoosterPlaceHolder, bombBoosterAnimation, bombBoosterNotUsableTween});
}

const Self::Tool& MyMatch3BoosterManager::ToolOf(Match3BoosterType kind) const {
  const auto tool = tools.find(kind);
  if (tool == tools.end()) throw std::invalid_argument(Concat(EnumName(kind), " is no tool"));
  return tool->second;
}

void MyMatch3BoosterManager::Describe(Description<MyMatch3BoosterManager>& type) {
  type.Field("powerUpCreateParticleObject", &Self::powerUpCreateParticleObject)
      .Field("camera", &Self::camera)
      .Field("RightPanelObjectFade", &Self::RightPanelObjectFade)
      .Field("leftPanelObjectBottomFade", &Self::leftPanelObjectBottomFade)
      .Field("backgroundFades", &Self::backgroundFades)
      .Field("hammerItemPlaceholder", &Self::hammerItemPlaceholder)
      .Field("MultiColorBoosterHammerPlaceholder", &Self::MultiColorBoosterHammerPlaceholder)
      .Field("croosBoosterPlaceHolder", &Self::croosBoosterPlaceHolder)
      .Field("bombBoosterPlaceHolder", &Self::bombBoosterPlaceHolder)
      .Field("doublePropellerAnimation", &Self::doublePropellerAnimation)
      .Field("hammerItemAnimation", &Self::hammerItemAnimation)
      .Field("MultiColorBoosterHammerAnimation", &Self::MultiColorBoosterHammerAnimation)
      .Field("crossBoosterAnimation", &Self::crossBoosterAnimation)
      .Field("bombBoosterAnimation", &Self::bombBoosterAnimation)
      .Field("MultiColorBoosterNotUsableTween", &Self::MultiColorBoosterNotUsableTween)
      .Field("hammerNotUsableTween", &Self::hammerNotUsableTween)
      .Field("crossBoosterNotUsableTween", &Self::crossBoosterNotUsableTween)
      .Field("bombBoosterNotUsableTween", &Self::bombBoosterNotUsableTween)
      .Field("hammerBoosterUIitem", &Self::hammerBoosterUIitem)
      .Field("MultiColorBoosterHammerUIitem", &Self::MultiColorBoosterHammerUIitem)
      .Field("crossBoosterUIitem", &Self::crossBoosterUIitem)
      .Field("bombBoosterUIitem", &Self::bombBoosterUIitem);
}

Match3BoosterItem& MyMatch3BoosterManager::ButtonOf(Match3BoosterType tool) const { return *ToolOf(tool).button; }

void MyMatch3BoosterManager::SetHint(Match3BoosterType tool, bool shown) {
  if (shown) return ButtonOf(tool).ShowHint();
  ButtonOf(tool).HideHint();
}

void MyMatch3BoosterManager::SetSelection(Match3BoosterType tool, bool selected) {
  if (selected == (armedTool == tool)) return;
  if (selected && IsAnyToolArmed()) PutArmedToolAway();
  armedTool = selected ? tool : None;
  Hints().Reset();
  Match3UserControls::Instance->TerminateSelection();
  Board().ToggleHammerColliders(selected);

  GameObject& button = ButtonOf(tool).Object();
  if (selected) {
    button.SetParent(ToolOf(tool).placeholder);
    FadeOutPanel();
    return SetHint(tool, false);
  }
  button.SetParent(RightPanelObjectFade->Object().Parent());
  button.SetSibling(0);
  FadeInPanel();
}

void MyMatch3BoosterManager::PutArmedToolAway() {
  const Match3BoosterType tool = armedTool;
  if (tool == None) return;
  SetSelection(tool, false);
  ButtonOf(tool).ResetView();
}

// Disarms the tool if the level ends while the player aims. Pieces that still fall can win it.
void MyMatch3BoosterManager::OnUpdate() {
  if (IsAnyToolArmed() && MyBoardManager::Instance && State().HasEnded()) PutArmedToolAway();
}

void MyMatch3BoosterManager::FadeOutPanel() {
  for (const Ref<Drawable>& image : backgroundFades) {
    Tween::KillAll(image);
    Tween::Tint(image, kDimmedTint, kTintSeconds);
  }
  for (const Ref<Drawable>& dimming : {RightPanelObjectFade, leftPanelObjectBottomFade}) {
    Tween::KillAll(dimming);
    dimming->Object().SetActive(true);
    Tween::Fade(dimming, kPanelDimming, kFadeSeconds);
  }
}

void MyMatch3BoosterManager::FadeInPanel() {
  for (const Ref<Drawable>& image : backgroundFades) {
    Tween::KillAll(image);
    Tween::Tint(image, kPlainTint, kFadeSeconds);
  }
  for (const Ref<Drawable>& dimming : {RightPanelObjectFade, leftPanelObjectBottomFade}) {
    if (!dimming->Object().IsActive()) continue;
    Tween::KillAll(dimming);
    Tween::Fade(dimming, 0, kFadeSeconds).OnComplete([dimming] { dimming->Object().SetActive(false); });
  }
}

bool MyMatch3BoosterManager::CanUseOn(Match3BoosterType tool, SquarePos position) const {
  return ToolRules::CanUse(tool, position);
}

void MyMatch3BoosterManager::UseArmedBoosterOn(SquarePos position) {
  if (!IsAnyToolArmed() || State().IsUserInterActionLocked()) return;
  // Enough pieces are already flying to the goals to win the level, so the tool would be wasted.
  if (Match3MyTargetItemManager::Instance->AreTargetsCompleteWithIntCommitPairs()) return;
  if (!FindRole<I_BoardTutorial>()->IsClickActionAllowed(position)) return;
  if (CanUseOn(armedTool, position)) return UseOn(armedTool, position);
  CreateNotUsableTween(armedTool, position);
}

void MyMatch3BoosterManager::UseOn(Match3BoosterType tool, SquarePos position) {
  // Mark the board as busy before the tutorial hears of the tap. The tutorial then waits until the strike has ended.
  // After that it shows its next step or, after the last one, places the boosters that were chosen for the level.
  const std::string_view busy = tool == Mallet ? "Mallet" : "MultiColorBoosterHammer";
  GameObject& strike = ToolOf(tool).strike->Spawn(Board().animationsRoot);
  strike.SetPosition(WorldPositionOf(position));
  liveEffects.emplace_back(&strike);
  BoardAnimationTrackMaster::Instance->AsignAnimation(Concat(busy, position), &strike);

  FindRole<I_BoardTutorial>()->RaiseBoardClickAction();
  Hints().DeActivateHints();
  State().LockUserInterActionActions("Tool", &strike);
  Match3LimitsDataManager::Instance->MakeFirstMoveActions();
  Board().AnimateSquareView(position);
  const bool isPaid = UseBooster(tool);
  SetSelection(tool, false);
  RefreshViewsScreen();
  if (tool == CrossBooster) AudioManager::Play(GameplayAudioClipEnum::BoosterSpawn);

  MalletAnimationComponent& events = *strike.Get<MalletAnimationComponent>();
  events.RegisterTriggerTouchEvent({this, [=] { LandStrike(tool, position, isPaid); }});
  events.RegisterTriggerReleaseEvent({this, [=] { ReleaseStrike(position); }});
  events.RegisterAnimationCompleteAction({&strike, [tool, &strike] {
                                            if (tool == MagicWand)
                                              AudioManager::Play(GameplayAudioClipEnum::MagicWandBlast);
                                            strike.Destroy();
                                          }});
}

void MyMatch3BoosterManager::CreateNotUsableTween(Match3BoosterType tool, SquarePos position) {
  GameObject& marker = ToolOf(tool).marker->Spawn(Match3MyTargetItemManager::Instance->dropTweenContainer);
  marker.SetPosition(WorldPositionOf(position));
  Tween::MoveAnchoredY(marker, kMarkerRise, kMarkerSeconds).SetRelative().SetEase(Ease::OutSine).OnComplete([&marker] {
    marker.Destroy();
  });
}

bool MyMatch3BoosterManager::UseBooster(Match3BoosterType boosterType, int /*reasonId*/, int /*reasonItemId*/) {
  if (DataStoreManager::GetAmount(boosterType) <= 0) return false;
  DataStoreManager::SetAmount(boosterType, -1);
  IsUseBoosterInThisLevel = true;
  if (BoosterKinds::IsTool(boosterType)) {
    LevelReportPort::Get().AddEntryForInGameBoosters(boosterType == Mallet, boosterType == MagicWand,
                                                     boosterType == CrossBooster, boosterType == BombBooster);
  }
  Match3LogManager::Instance->SaveBoosterUse(boosterType);
  GameDelegates::RaiseOnMultipleBoosterUsed(boosterType);
  BoardEventsPort::Get().BoosterUsedCallbacks(boosterType);
  Match3LogManager::Instance->SendBoosterUseDebugLog(boosterType);
  return true;
}

void MyMatch3BoosterManager::RefreshViewsScreen() {
  for (const auto& [kind, tool] : tools) tool.button->ResetView();
}

void MyMatch3BoosterManager::RefreshScreenViewsAfterBuy() {
  hammerBoosterUIitem->RefreshAfterBuy();
  MultiColorBoosterHammerUIitem->RefreshAfterBuy();
}

void MyMatch3BoosterManager::CallDropDestroyEventIfSubscribed(SquarePos position) const {
  ToolRules::RaiseDropDestroyed(position);
}

void MyMatch3BoosterManager::InitLevel(CandyLevelModelData& level) {
  InitLevel(level, MyCandyLevelMaster::Instance->currentBoosters);
}

void MyMatch3BoosterManager::InitLevel(CandyLevelModelData& candyLevelModelData,
                                       const Match3BoosterItemSelection& selectedItemBoosters) {
  levelModel = &candyLevelModelData;
  selectedBoosters = selectedItemBoosters;
  boosterCount = 0;
  for (const auto& choice : selectedBoosters.selectionsOfBooster) boosterCount += int(PowerUpsOf(choice.first).size());
}

void MyMatch3BoosterManager::Clear() {
  StopAll();
  Tween::KillAll(this);
  PutArmedToolAway();
  waitingPowerUps.clear();
  for (const Ref<GameObject>& effect : std::exchange(liveEffects, {})) {
    if (effect) effect->Destroy();
  }
}

int MyMatch3BoosterManager::GetBoosterActivationMoveNumber() const { return levelModel->activeBoostersAt; }

void MyMatch3BoosterManager::UseBoosters(int reasonId) {
  for (const auto& [booster, isUnlimited] : selectedBoosters.selectionsOfBooster) {
    if (!isUnlimited) UseBooster(booster, reasonId);
  }
}

void MyMatch3BoosterManager::RegisterMove() {
  if (GetBoosterActivationMoveNumber() == Match3LimitsDataManager::Instance->GetMadeMoves())
    Run(WaitAndActivateBoosters());
  if (!waitingPowerUps.empty()) Run(PlaceWaitingPowerUps());
}

Routine MyMatch3BoosterManager::WaitAndActivateBoosters() {
  State().LockUserInterActionActions("Boosters", this);
  co_await BoardRest::Wait();
  co_await Seconds(kSecondsBeforePlacing);
  if (State().IsComplete()) co_return;
  ActiveBoosters({this, [] { State().UnlockUserInterActions("Boosters"); }});
}

void MyMatch3BoosterManager::ActiveBoosters(Callback<> activeComplete) {
  if (!CheckAnyBoosterSelected()) return ActiveStreakBoosters(std::move(activeComplete));
  PrepareSquares(boosterCount);
  const bool hasRoom = boosterCount == 0 || !boosterItemPositions.empty();
  for (const auto& choice : selectedBoosters.selectionsOfBooster) {
    if (choice.first == DoublePropellers) PlayDoublePropellerAnimation();
    PlaceOnPreparedSquares(PowerUpsOf(choice.first));
  }
  if (!hasRoom) return activeComplete();
  Tween::After(this, kSecondsBeforeStreak, [this, activeComplete] { ActiveStreakBoosters(activeComplete); });
}

void MyMatch3BoosterManager::ActiveStreakBoosters(Callback<> activeComplete) {
  BoosterRushPort& events = BoosterRushPort::Get();
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  const int tier = events.BoosterRushCurrentLevel();
  if (tier < 1) return activeComplete();
  PrepareSquares(tier);
  if (master.IsAnyBoosterDisabled(master.currentLevelNo) || !events.BoosterRushIsUnlocked() ||
      std::ssize(boosterItemPositions) < tier || isPlayedBoosterRushAnimation) {
    return activeComplete();
  }
  isPlayedBoosterRushAnimation = true;
  events.PlayBoosterRushAnimation(std::move(activeComplete));
}

void MyMatch3BoosterManager::PrepareSquares(int count) {
  boosterItemPositions = PowerUpSquares::Spread(PowerUpSquares::Candidates(), count);
}

void MyMatch3BoosterManager::PlaceOnPreparedSquares(const PowerUps& powerUps) {
  for (const DropItemType powerUp : powerUps) {
    if (boosterItemPositions.empty()) {
      waitingPowerUps.push_back(powerUp);
      continue;
    }
    const SquarePos square = boosterItemPositions.front();
    boosterItemPositions.erase(boosterItemPositions.begin());
    CreatePowerUpAt(square, powerUp);
  }
}

Routine MyMatch3BoosterManager::PlaceWaitingPowerUps() {
  const Lock input = State().HoldInput("WaitingPowerUps", this);
  co_await BoardRest::Wait();
  co_await Seconds(kSecondsBeforePlacing);
  if (!State().HasEnded()) CreatePowerUps(std::exchange(waitingPowerUps, {}));
}

void MyMatch3BoosterManager::CreatePowerUps(const PowerUps& powerUps) {
  PrepareSquares(int(powerUps.size()));
  PlaceOnPreparedSquares(powerUps);
}

void MyMatch3BoosterManager::CreatePowerUpAt(SquarePos squareItemPosition, DropItemType powerUpType) {
  const std::vector<SquarePos> free = PowerUpSquares::Candidates();
  if (free.empty()) return waitingPowerUps.push_back(powerUpType);
  const SquarePos square = std::ranges::count(free, squareItemPosition) > 0 ? squareItemPosition : free.front();
  BoardEffects::Play(powerUpCreateParticleObject, WorldPositionOf(square));
  PowerUpBoard::RemoveContainer(square);
  DropCandyItemManager::Instance->CreatePowerBoost(square, powerUpType, true, {}, {});
}

void MyMatch3BoosterManager::CreatePowerUpsForOOM(const PowerUps& powerUps) {
  State().LockUserInterActionActions("PowerUps", this);
  PrepareSquares(int(powerUps.size()));
  std::vector<RewardJump> jumps;
  for (size_t i = 0; i < std::min(powerUps.size(), boosterItemPositions.size()); ++i) {
    jumps.push_back({.startPos = camera->WorldBox().Center(),
                     .targetPos = WorldPositionOf(boosterItemPositions[i]),
                     .seconds = kJumpSeconds,
                     .height = kJumpHeight,
                     .kind = CustomExtensionMethods::GetJumpType(powerUps[i]),
                     .amount = 1});
  }
  const Callback<> landed(levelModel, [this, powerUps] {
    PlaceOnPreparedSquares(powerUps);
    State().UnlockUserInterActions("PowerUps");
    State().ContinueLevel();
  });
  if (jumps.empty()) return landed();
  RewardPort::Get().JumpTogether(jumps, landed, kJumpDelay);
}

void MyMatch3BoosterManager::PlayDoublePropellerAnimation() {
  const Box screen = camera->WorldBox();
  const Vec2 direction = screen.Size().Normalized();
  GameObject& flyOver = doublePropellerAnimation->Spawn(Board().animationsRoot);
  liveEffects.emplace_back(&flyOver);
  flyOver.SetPosition(screen.min - direction * kFlyOverRunUp);
  flyOver.SetAngle(direction.Angle() - 90);
  const auto& flight = *flyOver.Get<plumoraCandyPlayArea::DoublePropellerAnimationComponent>();
  Tween::Move(flyOver, screen.max + direction * kFlyOverRunOut, 1)
      .SetSpeed(flight.animationSpeed)
      .SetEase(flight.easeType)
      .OnComplete([&flyOver] { flyOver.Destroy(); });
}

Match3BoosterType MyMatch3BoosterManager::CheckRecommendationBooster() const {
  if (LevelProgressPort::Get().GetPlayPerformanceConclusion() != "LosesInRow" || LivesPort::Get().Lives() != 1)
    return None;
  std::vector<Match3BoosterType> known;
  for (const auto& [booster, tutorial] : kClaimTutorials) {
    if (TutorialPort::Get().IsTutorialComplete(tutorial)) known.push_back(booster);
  }
  return known.empty() ? None : known[Random::Range(0, int(known.size()))];
}
