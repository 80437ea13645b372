/*
 * Moves the pins and counters of the board. A climb has three stages that wait for one another:
 * the remaining pins jump, the last pins fall, and the counters change. Then control goes back to
 * the board, which redraws itself and looks for the next animation. The two checkpoint members
 * tell the stages where to start and end, so they are set before a stage is built. Jump, Throw and
 * PulseCounter return tweens that the stages arrange in time.
 */
#include "game/liveops/lava/FrozenQuestMainPopUpAnimations.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Text.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestMainPopUp.h"
#include "game/liveops/lava/FrozenQuestPlayerUI.h"

REGISTER(FrozenQuestMainPopUpAnimations);

namespace {

// In seconds, unless a comment says something else.
constexpr float kBreath = 1;
constexpr float kShortPause = 0.2f;

constexpr float translateAnimationTime = 0.5f;
constexpr float firstTranslateAnimationDelay = 0.3f;
constexpr float twoTranslateAnimationDelay = 0.07f;
constexpr float animationDelay = 0.12f;
constexpr float throwOutDelay = 0.1f;
constexpr char animationIDToPlay[] = "Jump";
constexpr float kSinkSeconds = 2;
// These two are lengths on the board, which is 1920 x 1080 units large.
constexpr float jumpPower = 160;
constexpr float kSinkDepth = 80;

constexpr float textAnimationUpTime = 0.12f;
constexpr float playersCountAnimationTime = 0.5f;
constexpr float kAroundNewWins = 0.25f;
constexpr float kAfterPlayersCount = 0.5f;
// Stress scales a counter up to `scaleUp`, and then through the three steps of `downScale`. `timeMultiplier` holds the
// durations of these steps, as parts of textAnimationUpTime.
constexpr float scaleUp = 1.3f;
constexpr Vec3 downScale{0.9f, 1.08f, 1};
// The parts x, y and z are successive steps, not axes. With 0.12 seconds as the base, the steps
// last 0.096, 0.072 and 0.06 seconds.
constexpr Vec3 timeMultiplier{0.8f, 0.6f, 0.5f};

}  // namespace

void FrozenQuestMainPopUpAnimations::Describe(Description<FrozenQuestMainPopUpAnimations>& type) {
  using Self = FrozenQuestMainPopUpAnimations;
  type.Field("frozenQuestMainPopupUI", &Self::frozenQuestMainPopupUI)
      .Field("throwParticleSystem", &Self::throwParticleSystem)
      .Field("textParticleSystem", &Self::textParticleSystem);
}

// This also frees the splashes, because PlayThrowParticleSystem takes the first inactive one.
void FrozenQuestMainPopUpAnimations::ResetParticleSystems() {
  for (const Ref<GameObject>& effect : throwParticleSystem) effect->SetActive(false);
  for (const Ref<GameObject>& effect : textParticleSystem) effect->SetActive(false);
}

void FrozenQuestMainPopUpAnimations::ResetAnimationPositionsOfPlayer() {
  ResetParticleSystems();
  // Reads lastReachedCheckpoint, so callers set it first.
  const LevelCheckPointData& stone = *frozenQuestMainPopupUI->levelCheckPointDatas.at(lastReachedCheckpoint);
  int index = 0;
  for (const auto& figure : frozenQuestMainPopupUI->frozenQuestPlayerUIs) figure->StandAt(stone.PlaceOf(index++));
}

void FrozenQuestMainPopUpAnimations::OnPlayerPlayerTraslateToNextCheckpointAnimation(int from, int to) {
  lastReachedCheckpoint = from;
  currentReachedCheckpoint = to;
  // The board already shows the new record, so counters and pins go back to the old stone before
  // the climb.
  frozenQuestMainPopupUI->ShowWins(from);
  frozenQuestMainPopupUI->ShowPlayers(FrozenQuestEvent::Instance->GetTotalPlayersLeft(from));
  ResetAnimationPositionsOfPlayer();
  // The pins that fall get new faces at each step, because the players of the last step are out.
  Random chance(FrozenQuestEvent::Record().randomSeed, 1 + to);
  // A climb to stone 3 passes 4 beside the seed, so a replay of that step shows the same faces
  // again.
  for (const auto& figure : std::span(frozenQuestMainPopupUI->frozenQuestPlayerUIs).last(numberOfPlayersToThrowOut)) {
    figure->SetRandomProfilePic(chance);
  }
  // Reported before the motion starts, so closing the board in the middle of a climb does not skip
  // it.
  FrozenQuestController::CollectTargetEvent(to);
  Run(Climb());
}

void FrozenQuestMainPopUpAnimations::Tst_PlayerTranslateToNextCheckpoint(int from, int to) {
  if (!System::IsDevelopmentBuild()) return;
  Tween::After(this, kBreath, [this, from, to] { OnPlayerPlayerTraslateToNextCheckpointAnimation(from, to); });
}

void FrozenQuestMainPopUpAnimations::Tst_PlayerLoseEventAnimation(int checkpoint) {
  if (!System::IsDevelopmentBuild()) return;
  Tween::After(this, kBreath, [this, checkpoint] { OnPlayPlayerLoseEventAnimation(checkpoint); });
}

Routine FrozenQuestMainPopUpAnimations::Climb() {
  // Prepend shifts the whole stage, which leaves the old state on view for a second before the
  // first jump.
  co_await PlayPlayersTranslateAnimation().Prepend(kBreath).Interval(throwOutDelay);
  co_await PlayThrowOtherPlayersOutAnimation().Interval(kShortPause);
  co_await PlayTextAnimations().Interval(kBreath);
  // The redraw must come before the check. If the check started a fall first, the redraw would put
  // the falling pin back on its stone.
  frozenQuestMainPopupUI->RefreshUI();
  frozenQuestMainPopupUI->CheckForAnimation();
}

void FrozenQuestMainPopUpAnimations::OnPlayPlayerLoseEventAnimation(int currentReachedLevel) {
  const auto& stones = frozenQuestMainPopupUI->levelCheckPointDatas;
  lastReachedCheckpoint = currentReachedLevel;
  // The player falls beside the next stone: after 3 wins, that is stone 4. On the last stone there
  // is no next one, so the index stays there.
  currentReachedCheckpoint = std::min(currentReachedLevel + 1, int(stones.size()) - 1);
  ResetAnimationPositionsOfPlayer();
  Throw(*frozenQuestMainPopupUI->frozenQuestPlayerUIs.front(), stones[currentReachedCheckpoint]->ThrowOutPlace(0))
      .Prepend(kBreath);
}

Tween FrozenQuestMainPopUpAnimations::PlayPlayersTranslateAnimation() {
  const auto& figures = frozenQuestMainPopupUI->frozenQuestPlayerUIs;
  LevelCheckPointData* const stone = frozenQuestMainPopupUI->levelCheckPointDatas.at(currentReachedCheckpoint).Get();
  const Tween all = Tween::Sequence(this);
  float start = 0;
  for (int i = 0; i < int(figures.size()) - numberOfPlayersToThrowOut; ++i) {
    FrozenQuestPlayerUI* const figure = figures[i].Get();
    // The player's own pin leads and the others follow after a longer gap. The starts are 0.07,
    // 0.37, 0.44 and 0.51 seconds, and so on.
    start += i == 1 ? firstTranslateAnimationDelay : twoTranslateAnimationDelay;
    // Insert takes a time from the start of the sequence, so the jumps overlap. The pin's canvas
    // is added at 0.12 seconds and removed at 0.12 + 0.5 / 2 = 0.37, halfway through the flight.
    // The stone dips once for each pin that lands.
    all.Insert(start, Jump(*figure, stone->PlaceOf(i))
                          .Call([stone] { stone->Dip(); })
                          .Insert(animationDelay + translateAnimationTime / 2, [figure] { figure->RemoveCanvas(); }));
  }
  return all;
}

Tween FrozenQuestMainPopUpAnimations::PlayThrowOtherPlayersOutAnimation() {
  const auto& figures = frozenQuestMainPopupUI->frozenQuestPlayerUIs;
  const LevelCheckPointData& stone = *frozenQuestMainPopupUI->levelCheckPointDatas.at(currentReachedCheckpoint);
  const Tween all = Tween::Sequence(this);
  float start = 0;
  for (int i = 0; i < numberOfPlayersToThrowOut; ++i) {
    // The gaps grow with the index: three pins start at 0, 0.07 and 0.21 seconds.
    start += twoTranslateAnimationDelay * float(i);
    // With 12 pins, numbers 9, 10 and 11 go to the throw-out places 0, 1 and 2.
    all.Insert(start, Throw(*figures[figures.size() - numberOfPlayersToThrowOut + i], stone.ThrowOutPlace(i)));
  }
  return all;
}

Tween FrozenQuestMainPopUpAnimations::Jump(FrozenQuestPlayerUI& figure, Vec2 target) {
  return Tween::Sequence(this)
      .Call([&figure, target] {
        // Compared when the jump begins, not when the tween is built, so the pin's position at
        // that moment counts. A target to the left gives 1, any other target gives the mirrored
        // -1.
        figure.SetScale(target.x < figure.Object().LocalPosition().x ? 1 : -1);
        figure.PlayAnimation(animationIDToPlay);
      })
      .Interval(animationDelay)
      .Call([&figure] { figure.AddCanvas(); })
      .Append(
          Tween::JumpLocal(figure.Object(), Vec3(target), jumpPower, 1, translateAnimationTime).SetEase(Ease::Linear));
}

// Extends the jump: after landing, the pin changes its drawing order, splashes, and then sinks and
// flattens at the same time. A target at y = 100 ends at y = 20. The pin is hidden last, 0.12 +
// 0.5 + 2 = 2.62 seconds after the start.
Tween FrozenQuestMainPopUpAnimations::Throw(FrozenQuestPlayerUI& figure, Vec2 target) {
  return Jump(figure, target)
      .Call([this, &figure] {
        figure.ChangeCanvasOrderForDrowning();
        PlayThrowParticleSystem(figure);
      })
      .Append(Tween::MoveLocalY(figure.Object(), target.y - kSinkDepth, kSinkSeconds))
      .Join(Tween::ScaleY(figure.Object(), 0, kSinkSeconds))
      .Call([&figure] { figure.Object().SetActive(false); });
}

void FrozenQuestMainPopUpAnimations::PlayThrowParticleSystem(const FrozenQuestPlayerUI& playerUI) {
  const auto splash = std::ranges::find_if(throwParticleSystem, [](const auto& one) { return !one->IsActive(); });
  // If all splashes are in use, the pin falls without one.
  if (splash == throwParticleSystem.end()) return;
  (*splash)->SetPosition(playerUI.Object().Position());
  (*splash)->SetActive(true);
}

Tween FrozenQuestMainPopUpAnimations::PlayTextAnimations() {
  FrozenQuestMainPopUp* const board = frozenQuestMainPopupUI.Get();
  const Tween newWins = Tween::Sequence(this)
                            .Interval(kAroundNewWins)
                            .Call([this, board] { board->ShowWins(currentReachedCheckpoint); })
                            .Interval(kAroundNewWins);
  const auto left = [](int checkpoint) { return float(FrozenQuestEvent::Instance->GetTotalPlayersLeft(checkpoint)); };
  const Tween count = Tween::Value(this, left(lastReachedCheckpoint), left(currentReachedCheckpoint),
                                   playersCountAnimationTime, [board](float now) { board->ShowPlayers(int(now)); });
  const Tween fewerPlayers = Tween::Sequence(this).Append(count.SetEase(Ease::Linear)).Interval(kAfterPlayersCount);
  return Tween::Sequence(this)
      .Append(PulseCounter(board->currentLevelsText->Object(), newWins, 0))
      .Append(PulseCounter(board->currentPlayersText->Object(), fewerPlayers, 1));
}

Tween FrozenQuestMainPopUpAnimations::PulseCounter(GameObject& counter, const Tween& change, int effect) {
  return Tween::Sequence(this)
      .Append(Tween::Scale(counter, scaleUp, textAnimationUpTime))
      .Append(change)
      .Append(Tween::Scale(counter, downScale.x, textAnimationUpTime * timeMultiplier.x))
      .Append(Tween::Scale(counter, downScale.y, textAnimationUpTime * timeMultiplier.y))
      .Call([this, effect] { textParticleSystem.at(effect)->SetActive(true); })
      .Append(Tween::Scale(counter, downScale.z, textAnimationUpTime * timeMultiplier.z));
}
