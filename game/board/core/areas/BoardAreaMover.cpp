#include "game/board/core/areas/BoardAreaMover.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/areas/MultiBoardMaskHandler.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(BoardAreaMover);

namespace {

constexpr float kPauseBeforeSlide = 1;
constexpr float kPollSeconds = 0.25f;
constexpr float kSquaresPerSecond = 5;

MyBoardManager& Board() { return *MyBoardManager::Instance; }

void HoldPlay() {
  if (auto* const hints = FindRole<I_Hints>()) hints->DeActivateHints();
  if (PlayState()) PlayState()->LockUserInterActionActions("Area", &Board());
  if (auto* const controls = FindRole<I_UserControls>()) controls->TerminateSelection();
}

void ResumePlay() {
  if (PlayState()) PlayState()->UnlockUserInterActions("Area");
  if (auto* const hints = FindRole<I_Hints>()) hints->ActivateHints();
  Board().ToggleColliders(true);
  // The player may have picked up a tool before the slide. The tiles must then take touches, so that the tool can be
  // used.
  const I_Boosters* const tools = FindRole<I_Boosters>();
  if (tools && tools->IsAnyToolArmed()) Board().ToggleHammerColliders(true);
}

bool IsAnimating() { return BoardAnimationTrackMaster::Instance->IsAnyPlaying(); }

void ShowCutOut(int areaIndex) {
  if (auto* const cutOut = FindRole<I_LevelCutOut>()) cutOut->ApplyMask(areaIndex);
}

// Catches exceptions. Otherwise a listener that fails would stop the board between two areas.
void Announce(Signals& signalBus, int areaIndex) {
  try {
    signalBus.Fire(OnActiveBoardChangeSignal{areaIndex});
  } catch (const std::exception& error) {
    Log::Error("Error In : ", error.what());
  }
}

}  // namespace

void BoardAreaMover::Describe(Description<BoardAreaMover>& type) { type.Inject(&BoardAreaMover::signalBus); }

void BoardAreaMover::StartSweep(Callback<> onComplete) {
  task = Task::Sweeping;
  Run(Sweep(std::move(onComplete)));
}

void BoardAreaMover::MoveOn() {
  if (!IsIdle()) return;
  task = Task::MovingOn;
  Run(ChangeArea());
}

void BoardAreaMover::Stop() {
  StopAll();
  task = Task::None;
}

Routine BoardAreaMover::Sweep(Callback<> onComplete) {
  HoldPlay();
  Board().ToggleColliders(false);
  co_await Seconds(kPauseBeforeSlide);
  while (Board().activeBoardAreaIndex > 1) {
    Board().multiBoardMaskHandler->InitMasks(true, false);
    const int index = --Board().activeBoardAreaIndex;
    co_await BoardMoveAnimation(index + 1, index);
  }
  ResumePlay();
  task = Task::None;
  onComplete();
}

Routine BoardAreaMover::ChangeArea() {
  HoldPlay();
  co_await Seconds(kPauseBeforeSlide);
  while (IsAnimating()) co_await Seconds(kPollSeconds);
  while (AreBeltsWaiting()) co_await Seconds(kPollSeconds);
  if (!Board().currentLevel->boardBaseAreas.at(Board().activeBoardAreaIndex).isSeparated) {
    if (auto* const ropes = FindRole<I_BreakableRopes>()) ropes->TriggerAllBreakableRopes();
    Board().TriggerObstacles();
  }
  while (IsAnimating()) co_await Seconds(kPollSeconds);

  Board().ToggleColliders(false);
  Board().multiBoardMaskHandler->InitMasks(true, false);
  const int index = ++Board().activeBoardAreaIndex;
  Announce(*signalBus, index);
  co_await BoardMoveAnimation(index - 1, index);
  ResumePlay();
  Match3BoardTemplatesManager::Instance->CheckAll();
  task = Task::None;
}

Routine BoardAreaMover::BoardMoveAnimation(int oldIndex, int newIndex) {
  ShowCutOut(oldIndex);
  const auto startOf = [](int index) { return Board().currentLevel->boardBaseAreas.at(index).startPosition; };
  const Vec3 way = (startOf(oldIndex) - startOf(newIndex)).ToVector3();
  const Tween slide =
      Tween::Move(Board().Match3Roots, way, way.Length() / kSquaresPerSecond).SetRelative().SetEase(Ease::Linear);
  co_await slide;
  ShowCutOut(newIndex);
  Board().multiBoardMaskHandler->InitMasks(true, true);
}
