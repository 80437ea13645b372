/*
 * Carries out the strikes of the multi-colour booster, of the magic wand and of two boosters
 * together. The first two lock their squares, send a trail to each, and destroy the pieces once
 * the last trail is in. Two boosters sweep the whole board in a wave instead. Meanwhile input,
 * spawners and gravity are held, and a tracker key marks the board as busy, so each path has to
 * give both back. The work is spread over clips and timed waits, whose callbacks share ownership
 * of the state they need.
 */
#include "game/board/powerups/multicolour/MultiColorBoosterConsumer.h"

#include <memory>

#include "engine/audio/Audio.h"
#include "engine/time/Random.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/board/powerups/relays/ComboAnimationComponents.h"
#include "game/ports/BoardEventsPort.h"
#include "game/shell/audio/AudioManager.h"

using namespace PowerUpBoard;

namespace {

constexpr DropItemType kMultiColor = DropItemType::MultiColorBooster;
constexpr float kSpinSeconds = 1.5f;
constexpr float kPauseBeforeDestruction = 0.25f;
// The squares of a strike take turns. The one with index 3 fires after 0.3 seconds.
constexpr float kSecondsBetweenPowerUps = 0.1f;
constexpr float kPauseBeforeRelease = 0.5f;
constexpr float kPauseBeforePull = 1 / 12.0f;
// The wave reaches a square at a distance of 4 after 0.2 seconds.
constexpr float kSweepSecondsPerSquare = 0.05f;

// Stops input, falling pieces and new pieces. If several effects hold the board, it goes on when the last one releases
// it.
class BoardHold {
 public:
  void Take() {
    input = PlayState()->HoldInput("MultiColor", EffectsOwner());
    spawners = MyMatch3ItemSpawnController::Instance->TurnOffAllSpawners(EffectsOwner());
    gravity = Match3BoardGravityController::Instance->DeActiveGravity(EffectsOwner());
  }

  // Each lock is given up before the matching restart, because gravity and spawners don't go on
  // while a hold on them remains.
  void Release() {
    input.Release();
    gravity.Release();
    Match3BoardGravityController::Instance->ActivateGravity();
    spawners.Release();
    MyMatch3ItemSpawnController::Instance->TurnOnAllSpawners();
  }

 private:
  Lock input, spawners, gravity;
};

// The text keeps the keys of different effects on the same square apart.
Lock HoldKey(SquarePos position, std::string_view text) {
  return BoardAnimationTrackMaster::Instance->Hold(KeyAt(position, text), EffectsOwner());
}

DropCandyItemController* DropAt(SquarePos position) {
  return DropCandyItemContainerController::Instance->GetDropController(position);
}

// Replaces the piece with the power-up that was paired with the booster. Empty and covered squares
// stay as they are, and DestroyAll later gives them an ordinary hit. The position must be a real
// square.
void Convert(SquarePos position, DropItemType type) {
  const MyBoardItemSquareModel& square = *position.squareItemModel();
  if (!square.HasDropItem() || square.HasObstacleItem()) return;
  // Each square draws its own direction, so a pair with a rocket leaves a mix of both kinds.
  if (CandyDropItemTypeExtensions::IsAnyKindOfRocket(type)) {
    type = Random::Range(0, 2) == 1 ? DropItemType::RocketVertical : DropItemType::RocketHorizontal;
  }
  RemoveContainer(position);
  DropCandyItemManager::Instance->CreateDropCandy(position, type, true);
  // Asks the square again, so that the mark goes to the new piece and not to the one just removed.
  square.DropItem()->isCreatedByCombo = true;
}

// Destroys the piece on the square. If an obstacle covers the piece, the obstacle takes the hit and the piece stays.
void DestroyStruck(const MyBoardItemSquareModel& square) {
  const SquarePos position = square.pos;
  if (!square.HasDropItem()) return;
  if (square.HasObstacleItem()) {
    HitLayers(position, kMultiColor);
    // Arrive has started the piece's waiting animation. The piece survives, so that animation is
    // undone.
    if (DropCandyItemController* const drop = DropAt(position)) drop->ResetAnimation();
    return;
  }
  // Copied now, because the flight to the goal and the hit on the neighbours need the kind after
  // the piece has been destroyed.
  const DropItemType type = square.DropItem()->type;
  const auto flyToGoal = [=] { Match3MyTargetItemManager::Instance->CreateTween(position, type, 0); };
  DropCandyItemManager::Instance->DestroyDropByMultiColorBooster(position, Step(flyToGoal), {});
  HitLayers(position, kMultiColor);
  TriggeringCandyHelpers::TriggerAroundEvent(position, TriggeredSourceType::Neighbor, type);
}

// What the multi-colour booster and the magic wand have in common. The squares are locked, and a trail flies to each of
// them. When the last trail has arrived, all pieces are destroyed.
class Strike : public Tracked, public std::enable_shared_from_this<Strike> {
 public:
  // Only locks the squares. Each DestroyAll has to unlock them again with the same key before it
  // hits them.
  Strike(SquarePos position, Squares struck, std::string_view lockText, std::string_view trackerText)
      : position(position),
        positionsToRemove(std::move(struck)),
        lockKey(KeyAt(position, lockText)),
        trackerKey(HoldKey(position, trackerText)) {
    MyBoardManager::Instance->LockSquares(positionsToRemove, lockKey, this);
  }

  bool IsEmpty() const { return positionsToRemove.empty(); }

  // The constructor doesn't take the hold. Whoever starts the strike takes it, and Arrive releases
  // it after the destruction.
  BoardHold hold;

 protected:
  using TrailPlayer = void (MyPowerBoostAnimHelper::*)(SquarePos, SquarePos, Callback<>);

  // There must be at least one square. Without a trail Arrive never runs, and the hold and the
  // tracker key would not be released by it. The strike must already belong to a shared pointer.
  void SendTrails(TrailPlayer play) {
    for (const SquarePos square : positionsToRemove) {
      (Animations().*play)(position, square, Step([self = shared_from_this(), square] { self->Arrive(square); }));
    }
  }

  // Runs when a trail reaches its square, while the square is still locked.
  virtual void Touch(SquarePos square) { SpreadCarpet(position, square); }
  virtual void DestroyAll() = 0;

  void Unlock(SquarePos square) const { MyBoardManager::Instance->UnlockSquare(square, lockKey); }

  const SquarePos position;
  const Squares positionsToRemove;
  const std::string lockKey;
  Lock trackerKey;
  // In the order of arrival, until a subclass sorts it.
  Squares finishedTrails;

 private:
  void Arrive(SquarePos square) {
    // Touch may replace the piece, so the controller is looked up only afterwards.
    Touch(square);
    if (DropCandyItemController* const drop = DropAt(square)) drop->AnimateMultiColorBoosterDestroyIdle();
    finishedTrails.push_back(square);
    // Each square counts once. With 12 squares, the first 11 arrivals end here and the twelfth
    // goes on.
    if (finishedTrails.size() < positionsToRemove.size()) return;
    WaitAndCall(kPauseBeforeDestruction, [self = shared_from_this()] {
      self->DestroyAll();
      // Power-ups may still be waiting for their turn at this point. With 20 of them the last one
      // fires after 1.9 seconds, long after this release, and the keys taken in FireAfter cover
      // the gap.
      WaitAndCall(kPauseBeforeRelease, [self] {
        self->hold.Release();
        self->trackerKey.Release();
      });
    });
  }
};

class BoosterStrike final : public Strike {
 public:
  BoosterStrike(SquarePos position, std::optional<SquarePos> secondaryPosition, DropItemType selectedType,
                Squares struck)
      : Strike(position, std::move(struck), "ConsumeMultiColorBooster", " MultiColorBooster "),
        selectedType(selectedType),
        secondaryPosition(IsPair() ? secondaryPosition : std::nullopt) {}

  // True if the booster was swapped with a power-up rather than with an ordinary piece.
  bool IsPair() const { return MyPowerBoostHandler::IsPowerBoost(selectedType); }

  // Without targets the hold was never taken, so only the tracker key has to be released.
  void OnNearEnd() {
    if (!IsEmpty()) return SendTrails(&MyPowerBoostAnimHelper::AnimateMultiColorBoosterTrail);
    HitOwnSquares();
    trackerKey.Release();
  }

  // A strike with targets gets its gravity back from the release of the hold. Without targets
  // nothing else would refill the booster's own squares, so it is done here.
  void OnNoTarget() const {
    if (!IsEmpty()) return;
    RunGravity(position);
    if (secondaryPosition) RunGravity(*secondaryPosition);
  }

 private:
  // Blocks next to the square are hit and the carpet spreads before the piece is changed. For a
  // pair the pieces turn into power-ups one by one as the trails arrive, and DestroyAll then fires
  // them.
  void Touch(SquarePos square) override {
    MultiColorBoosterConsumer::DestroyPackManByMagicBooster(square);
    Strike::Touch(square);
    if (IsPair()) Convert(square, selectedType);
  }

  void DestroyAll() override {
    Match3UserControls::Instance->OnMultiColorBoosterAnimationEnd();
    // Replaces the order of arrival, so that the power-ups go off row by row.
    MultiColorBoosterConsumer::SortSquarePositions(finishedTrails);
    if (!IsPair()) Audio::Play("board/multicolour-end");
    for (size_t turn = 0; turn < finishedTrails.size(); ++turn) {
      const MyBoardItemSquareModel& square = *finishedTrails[turn].squareItemModel();
      // Power-ups stay locked until their own turn. Everything else is unlocked and destroyed at
      // once. A power-up under an obstacle isn't fired, because the obstacle takes the hit. `turn`
      // counts both sorts, so an ordinary square leaves a gap in the firing.
      if (MyPowerBoostHandler::IsPowerBoost(square) && !square.HasObstacleItem()) {
        FireAfter(float(turn) * kSecondsBetweenPowerUps, square.pos);
      } else {
        Unlock(square.pos);
        DestroyStruck(square);
      }
    }
    HitOwnSquares();
  }

  // Fires the power-up on the square after a delay. The key keeps the board busy until then, even if a chain reaction
  // has already fired this power-up.
  void FireAfter(float seconds, SquarePos square) {
    const auto key = std::make_shared<Lock>(HoldKey(square, " MultiColorBoosterTurn "));
    // `alive` is never read. It keeps the strike, and with it `this`, in existence until the delay
    // is over.
    WaitAndCall(seconds, [this, alive = shared_from_this(), square, key] {
      Unlock(square);
      if (MyPowerBoostHandler::IsPowerBoost(square)) {
        MyPowerBoostHandler::Instance->UsePowerBoost(square);
      } else {
        // The power-up has gone off in the meantime. The square was locked until now, so gravity
        // is run for it here.
        RunGravity(square);
      }
      key->Release();
    });
  }

  // `secondaryPosition` is set only for a pair, so a single booster hits just its own square.
  void HitOwnSquares() const {
    HitLayers(position, kMultiColor);
    TriggeringCandyHelpers::TriggerAroundEvent(position, TriggeredSourceType::DropDestroy, kMultiColor);
    if (secondaryPosition) HitLayers(*secondaryPosition, kMultiColor);
  }

  // Must stay above secondaryPosition, whose initialiser calls IsPair and so reads this field.
  const DropItemType selectedType;
  const std::optional<SquarePos> secondaryPosition;
};

class WandStrike final : public Strike {
 public:
  WandStrike(SquarePos position, Squares struck)
      : Strike(position, std::move(struck), "ConsumeMultiColorBoosterHammer", " MultiColorBoosterHammer ") {}

  // Takes the hold even if nothing is struck, and then gives it back at once. In that case the
  // wand still hits its own square and lets the pieces fall.
  void Start() {
    hold.Take();
    if (!IsEmpty()) return SendTrails(&MyPowerBoostAnimHelper::AnimateMultiColorBoosterTrailFast);
    hold.Release();
    HitLayers(position, kMultiColor);
    RunGravity(position);
    trackerKey.Release();
  }

 private:
  void DestroyAll() override {
    // The order of arrival will do here, because all squares are hit in the same moment. The wand
    // converts nothing, so there are no turns to keep.
    for (const SquarePos square : finishedTrails) {
      Unlock(square);
      DestroyStruck(*square.squareItemModel());
    }
    HitLayers(position, kMultiColor);
  }
};

// Built from the three positions alone. The squares and the number of the sweep are filled in by
// their initialisers, so those fields have to stay last.
struct Sweep {
  // Clears the whole board in a wave. Calls `onSquareDone` once for each square.
  void Start(const Callback<>& onSquareDone) const {
    for (const SquarePos square : positionsToRemove) {
      // The wave starts from the secondary square. The callback copies what it needs instead of
      // `this`, since it may run after this Sweep is gone.
      WaitAndCall(square.EuclideanDistanceTo(secondaryPosition) * kSweepSecondsPerSquare,
                  [square, onSquareDone, guid = guid, source = primaryPosition, center = comboPosition] {
                    SpreadCarpet(source, square);
                    // The pull towards the centre may still be moving this container, so it is
                    // cancelled before the hit.
                    if (auto* const item = ContainerAt(square)) item->CancelMultiColorBoosterShakeClose(square);
                    MyPowerBoostHandler::Instance->TriggerByMultiColorBoosterMultiColorBooster(guid, center, square);
                    onSquareDone();
                  });
    }
    // The two boosters' own squares are hit at once, without waiting for the wave.
    for (const SquarePos square : {primaryPosition, secondaryPosition}) {
      HitLayers(square, kMultiColor);
      MyBoardManager::Instance->AnimateSquareView(square);
    }
    BreakAllRopes();
  }

  SquarePos primaryPosition;
  SquarePos secondaryPosition;
  SquarePos comboPosition;
  Squares positionsToRemove = MultiColorBoosterConsumer::GetMultiColorBoosterComboTriggerPositions();
  int guid = UniqueIncreamentalID::GetNewId();
};

}  // namespace

void MultiColorBoosterConsumer::ConsumeMultiColorBooster(SquarePos position, std::optional<SquarePos> secondaryPosition,
                                                         DropItemType selectedType) {
  // Chosen before the spin begins. The strike locks these squares right away, so nothing else can
  // claim them while the booster turns. Goal pieces are spared where possible.
  Squares struck = GetMultiColorBoosterTriggerPositions(selectedType, true, true);
  // Reads the size before the list is moved into the strike.
  BoardEventsPort::Get().MultiColorBoosterUsed(selectedType, int(struck.size()));
  const auto strike = std::make_shared<BoosterStrike>(position, secondaryPosition, selectedType, std::move(struck));
  // Only the arrival of trails releases the hold, so it must not be taken when there are no
  // targets.
  if (!strike->IsEmpty()) strike->hold.Take();
  AudioManager::Play(GameplayAudioClipEnum::InGameMultiColorBooster);
  if (strike->IsPair()) Audio::Play("board/pair-multicolour");
  Animations().AnimateMultiColorBooster(position, kSpinSeconds, Step([=] { strike->OnNearEnd(); }),
                                        Step([=] { strike->OnNoTarget(); }), {});
}

// Goal pieces are not spared here, unlike with the booster. No variable keeps the strike. The
// callbacks of its trails do, and without targets it ends when Start returns.
void MultiColorBoosterConsumer::ConsumeMagicWand(SquarePos position, DropItemType selectedType) {
  std::make_shared<WandStrike>(position, GetMultiColorBoosterTriggerPositions(selectedType, false, true))->Start();
}

void MultiColorBoosterConsumer::ConsumeMultiColorBoosterMultiColorBooster(SquarePos primaryPosition,
                                                                          SquarePos secondaryPosition,
                                                                          SquarePos comboPosition) {
  const Sweep sweep{primaryPosition, secondaryPosition, comboPosition};
  MultiColorBoosterComboActive = true;
  const auto hold = std::make_shared<BoardHold>();
  hold->Take();
  const auto trackerKey = std::make_shared<Lock>(HoldKey(primaryPosition, " MultiColorBoosterMultiColorBooster "));
  // The consumer may be gone before the wave is over, so it is held by a reference that is
  // checked. The board is released either way.
  const auto release = [self = Ref<MultiColorBoosterConsumer>(this), hold, trackerKey] {
    hold->Release();
    trackerKey->Release();
    if (self) self->MultiColorBoosterComboActive = false;
  };
  // Counts the squares of the sweep. The board is released half a second after the last one is
  // done.
  const Callback<> onSquareDone =
      AfterAll(int(sweep.positionsToRemove.size()), Step([=] { WaitAndCall(kPauseBeforeRelease, release); }));

  const auto* const animation = Animations().AnimateMultiColorBoosterMultiColorBooster(
      primaryPosition, secondaryPosition, Step([=] { sweep.Start(onSquareDone); }), {});
  // With no clip to drive the wave, the board is given back at once instead of staying held.
  if (!animation) return release();
  // Half of the way from the primary to the secondary square. For two neighbours that is half a
  // square.
  const Vec3 halfWay = (secondaryPosition - primaryPosition).ToVector3() * 0.5f;
  WaitAndCall(kPauseBeforePull, [=, parameters = animation->GetContainerShakeAwayParameters()] {
    MyPowerBoostHandler::Instance->ShakeAllClose(comboPosition, parameters, halfWay);
  });
}

// Looks for blocks on the four squares beside the struck one, not on the square itself. A block
// that covers two of them is triggered twice.
void MultiColorBoosterConsumer::DestroyPackManByMagicBooster(SquarePos DestroyPos) {
  for (const SquarePos neighbour : RealSquaresAround(DestroyPos, SquarePos::FourNeighbours)) {
    SquareGroupBlockModel* const block = BlockAt(neighbour);
    if (!block) continue;
    constexpr TriggeredSourceType kImpact = TriggeredSourceType::MultiColorBoosterImpect;
    // A BlueCartoon block always loses its last square, wherever it is hit. So it is not told the position.
    if (block->type == SquareGroupBlockType::BlueCartoon) {
      block->CheckTriggerSource(kImpact, 0, kMultiColor);
    } else {
      block->CheckTriggerSource(kImpact, 0, kMultiColor, neighbour);
    }
  }
}
