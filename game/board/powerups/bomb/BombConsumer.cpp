/*
 * Runs the blasts of a bomb, of the bomb tool and of two combined bombs, and tells which squares
 * each of them covers. A blast locks its squares and then hands callbacks to an animation clip.
 * The phases of the clip hit the rings from the inside out, shake the ring beyond the last one,
 * and in the end unlock the squares and start gravity and matching. The ring tables serve both the
 * running blasts and the queries, so the two agree on the squares.
 */
#include "game/board/powerups/bomb/BombConsumer.h"

#include <memory>

#include "engine/json/Format.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/audio/AudioManager.h"

using namespace PowerUpBoard;

namespace {

// clang-format off
constexpr SquarePos kRing1[] = {{0, 1}, {-1, 1}, {1, 1}, {-1, 0}, {-1, -1}, {1, 0}, {1, -1}, {0, -1}};
// The rings don't overlap, and their corners are cut off. Ring 2 has 12 squares, and its missing
// corners, such as {2, 2}, come with ring 3.
constexpr SquarePos kRing2[] = {
    {0, 2}, {-1, 2}, {1, 2}, {-2, 0}, {-2, 1}, {-2, -1}, {2, 0}, {2, 1}, {2, -1}, {0, -2}, {-1, -2}, {1, -2}};
constexpr SquarePos kRing3[] = {
    {0, 3}, {-1, 3}, {1, 3}, {-3, 0}, {-3, 1}, {-3, -1}, {3, 0}, {3, 1}, {3, -1}, {0, -3}, {-1, -3}, {1, -3},
    {-2, 2}, {2, 2}, {-2, -2}, {2, -2}};
constexpr SquarePos kRing4[] = {
    {0, 4}, {-1, 4}, {1, 4}, {-4, 0}, {-4, 1}, {-4, -1}, {4, 0}, {4, 1}, {4, -1}, {0, -4}, {-1, -4}, {1, -4},
    {-2, 3}, {2, 3}, {-2, -3}, {2, -3}, {-3, 2}, {3, 2}, {-3, -2}, {3, -2}};
// No blast clears this ring. Two bombs together only shake it.
constexpr SquarePos kRing5[] = {
    {0, 5}, {-1, 5}, {1, 5}, {-5, 0}, {-5, 1}, {-5, -1}, {5, 0}, {5, 1}, {5, -1}, {0, -5}, {-1, -5}, {1, -5},
    {-4, 2}, {-2, 4}, {-3, 3}, {4, 2}, {2, 4}, {3, 3}, {-4, -2}, {-2, -4}, {-3, -3}, {4, -2}, {2, -4}, {3, -3}};
// clang-format on
constexpr std::span<const SquarePos> kRings[] = {kRing1, kRing2, kRing3, kRing4, kRing5};

// How many rings each blast clears. The phases below name their rings themselves, so another value
// here also needs other phases. The ring after the last one is shaken, so it must exist in kRings
// too.
constexpr int kBombRings = 2;
constexpr int kTNTRings = 3;
constexpr int kPairRings = 4;

// `ring` counts from 1 to 5, one more than its index in kRings. At the edge of the board the
// result is shorter than the table, because only playable squares are kept.
Squares Ring(SquarePos center, int ring) { return RealSquaresAround(center, kRings[ring - 1]); }

// Joins the rings from 1 to `rings`, without the centre. In the open that makes 8 + 12 = 20
// squares for two rings, 36 for three and 56 for four.
Squares Shape(SquarePos center, int rings) {
  Squares shape;
  for (int ring = 1; ring <= rings; ++ring) Append(shape, Ring(center, ring));
  return shape;
}

// One running blast. The callbacks of its clip keep it alive, and its square locks end with it.
class Blast : public Tracked {
 public:
  // `bombs` are the squares of the exploding bombs. When the blast ends, the last of them is refilled together with the
  // cleared squares.
  Blast(SquarePos center, int rings, Squares bombs, std::string_view name)
      : position(center),
        bombs(std::move(bombs)),
        positionsToRemove(Shape(center, rings)),
        bombKey(KeyAt(center, name)),
        shapeKey(bombKey + "Init") {
    // Two keys are used, so that the bombs can be freed at the first hit while the rings stay
    // locked until the fall. `this->` is needed, because the parameter of the same name has
    // already been moved from.
    MyBoardManager::Instance->LockSquares(this->bombs, bombKey, this);
    MyBoardManager::Instance->LockSquares(positionsToRemove, shapeKey, this);
  }

  // Starts the blast. `hitCenter` is called after the carpet has spread, and before the first ring is hit.
  template <class F>
  void Begin(const F& hitCenter) {
    // Decided once, before anything is hit, so that the later rings get the same answer whatever
    // the hits do to the centre.
    carryBackCarpet = CanSpreadCarpet(position);
    BombConsumer::CheckBackCarpet(carryBackCarpet, position, Ring(position, 1));
    hitCenter();
    HitRing(1, 1);
    // Destroy breaks only the ropes of its own ring and starts with ring 2, so the ropes of rings
    // 0 and 1 are broken here.
    BreakRopeRing(position, 0);
    BreakRopeRing(position, 1);
  }

  // Fall unlocks only the rings. Each `hitCenter` has to call this, or the bombs' own squares
  // would still be locked when gravity runs.
  void ReleaseBombs() const { MyBoardManager::Instance->UnlockSquares(bombs, bombKey); }

  // The stage is the ring number here. Only the third ring of the bomb tool gets another stage,
  // and that goes through Sweep.
  void Destroy(int ring) {
    Sweep(ring, ring);
    BreakRopeRing(position, ring);
  }

  // Hits the ring, but leaves its ropes alone.
  void Sweep(int ring, int stage) {
    BombConsumer::CheckBackCarpet(carryBackCarpet, position, Ring(position, ring));
    HitRing(ring, stage);
  }

  // This ring lies outside the locked shape, so the blast's own locks don't stop the shaking.
  // ShakeByBomb skips a square that something else has locked.
  void Shake(int ring) const {
    for (const SquarePos square : Ring(position, ring)) BombConsumer::ShakeByBomb(ring, position, square);
  }

  // Unlocks before gravity and matching look at the squares. Call it once, as the last step,
  // because it also extends the list of squares.
  void Fall() {
    MyBoardManager::Instance->UnlockSquares(positionsToRemove, shapeKey);
    // For two bombs this is the secondary square, which stands last in the list. `bombs` must not
    // be empty.
    positionsToRemove.push_back(bombs.back());
    RunGravity(positionsToRemove);
    CheckMatches(positionsToRemove);
  }

  const SquarePos position;
  // Taken once for the blast, so that the hits of all its rings carry the same number.
  const int guid = UniqueIncreamentalID::GetNewId();

 private:
  // Unlocks each square for its hit, because the hit may fire a power-up there.
  void HitRing(int ring, int stage) {
    for (const SquarePos square : Ring(position, ring)) {
      MyBoardManager::Instance->UnlockSquare(square, shapeKey);
      MyPowerBoostHandler::Instance->TriggerByBomb(guid, stage, position, square);
      // Locked again at once, so that the squares already hit stay held until Fall.
      MyBoardManager::Instance->LockSquare(square, shapeKey, this);
    }
  }

  Squares bombs;
  Squares positionsToRemove;
  // Must stay above shapeKey. Members are initialised in the order of their declaration, and
  // shapeKey is built from this one.
  std::string bombKey;
  std::string shapeKey;
  // Set by Begin and read by Sweep, so Begin has to come first.
  bool carryBackCarpet = false;
};

Callback<> Shine(SquarePos position) {
  return Step([=] { MyBoardManager::Instance->AnimateSquareView(position); });
}

// The bomb clears rings 1 and 2 and shakes ring 3. The tool clears rings 1 to 3 and shakes ring 4.
void Explode(SquarePos position, bool isTNT) {
  DebugClass::DebugNormalMessage(Format("ConsumeBomb: ({0},{1})", position.SquareRow, position.SquareCol));
  const auto blast =
      std::make_shared<Blast>(position, isTNT ? kTNTRings : kBombRings, Squares{position}, "ConsumeBomb");
  if (!isTNT) AudioManager::Play(GameplayAudioClipEnum::InGameBomb);

  // Only the tool also hits the centre like a square of a ring. That comes after the release, so
  // the centre is no longer locked by this blast.
  const auto hitCenter = [=] {
    HitLayers(position, DropItemType::Bomb);
    blast->ReleaseBombs();
    if (isTNT) MyPowerBoostHandler::Instance->TriggerByBomb(blast->guid, 1, position, position);
  };
  // The tool's third ring is hit with stage 2, the same as its second, and keeps its ropes.
  const auto third = [=] {
    if (isTNT) blast->Sweep(kTNTRings, 2);
    blast->Shake((isTNT ? kTNTRings : kBombRings) + 1);
  };
  Animations().AnimateBomb(position,
                           {.selfSquareShine = Shine(position),
                            .firstDestroyPhase = Step([=] { blast->Begin(hitCenter); }),
                            .secondDestroyPhase = Step([=] { blast->Destroy(2); }),
                            .thirdDestroyPhase = Step(third),
                            .startFall = Step([=] { blast->Fall(); })},
                           isTNT);
}

}  // namespace

void BombConsumer::ConsumeBomb(SquarePos position) { Explode(position, false); }

void BombConsumer::ConsumeTNT(SquarePos position) { Explode(position, true); }

// The rings lie around `comboPosition`, while the clip, the pull and the hit on the centre use
// `secondaryPosition`. The order of the two bombs in the list matters, because Fall refills the
// last one.
void BombConsumer::ConsumeBombBomb(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition) {
  DebugClass::DebugNormalMessage(Format("ConsumeBombBomb: ({0},{1}),({2},{3})", primaryPosition.SquareRow,
                                        primaryPosition.SquareCol, secondaryPosition.SquareRow,
                                        secondaryPosition.SquareCol));
  const auto blast = std::make_shared<Blast>(comboPosition, kPairRings, Squares{primaryPosition, secondaryPosition},
                                             "ConsumeBombBomb");

  const auto pull = [=](const DropCandyItemContainerShakeParam& parameters) {
    MyPowerBoostHandler::Instance->ShakeAllClose(secondaryPosition, parameters);
  };
  const auto hitCenter = [=] {
    blast->ReleaseBombs();
    TriggeringCandyHelpers::TriggerEvent(secondaryPosition, TriggeredSourceType::PowerBoost, blast->guid,
                                         DropItemType::Bomb);
  };
  Animations().AnimateBombBomb(secondaryPosition, {.startWaveClose = {EffectsOwner(), pull},
                                                   .selfSquareShine = Shine(secondaryPosition),
                                                   .firstDestroyPhase = Step([=] { blast->Begin(hitCenter); }),
                                                   .secondDestroyPhase = Step([=] { blast->Destroy(2); }),
                                                   .thirdDestroyPhase = Step([=] { blast->Destroy(3); }),
                                                   .fourthDestroyPhase = Step([=] { blast->Destroy(4); }),
                                                   .fifthShakePhase = Step([=] { blast->Shake(5); }),
                                                   .startFall = Step([=] { blast->Fall(); })});
}

// These use the same Shape that a blast locks. For two bombs, pass the combo position, as that is
// the centre of their rings.
Squares BombConsumer::GetBombTriggerPositions(SquarePos position) { return Shape(position, kBombRings); }
Squares BombConsumer::GetTNTTriggerPositions(SquarePos position) { return Shape(position, kTNTRings); }
Squares BombConsumer::GetBombBombTriggerPositions(SquarePos position) { return Shape(position, kPairRings); }

Squares BombConsumer::GetFirstRingForBomb(SquarePos position) { return Ring(position, 1); }
Squares BombConsumer::GetSecondRingForBomb(SquarePos position) { return Ring(position, 2); }
Squares BombConsumer::GetThirdRingForBomb(SquarePos position) { return Ring(position, 3); }
Squares BombConsumer::GetFourthRingForBomb(SquarePos position) { return Ring(position, 4); }
Squares BombConsumer::GetFifthRingForBomb(SquarePos position) { return Ring(position, 5); }

// The position may lie off the board, so the square is checked before anything else. A piece under
// an obstacle isn't animated itself, but the square is startled all the same.
void BombConsumer::ShakeByBomb(int stage, SquarePos bombPosition, SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || MyBoardManager::Instance->IsLocked(position)) return;
  DropCandyItemController* const drop = DropCandyItemContainerController::Instance->GetDropController(position);
  if (drop && !square->HasObstacleItem()) drop->AnimateBombStagesDestroy(stage, false, bombPosition, position, {}, {});
  // The offset points away from the bomb. A square three columns further on in the same row gives
  // three columns and no rows.
  Startle(position, bombPosition, position - bombPosition);
}

// The caller decides whether there is a carpet to spread and passes the answer in, so that one
// answer can serve a whole blast.
void BombConsumer::CheckBackCarpet(bool carryBackCarpet, SquarePos sourcePosition,
                                   std::span<const SquarePos> positions) {
  if (!carryBackCarpet) return;
  for (const SquarePos position : positions) SpreadCarpet(sourcePosition, position);
}
