/*
 * Launches rockets, alone or in pairs, and applies their flight to the board. ConsumeRocket builds
 * a Rocket that locks its path, then gives the animation two callbacks: one strikes squares as the
 * halves pass, the other unlocks them later and reports the end. Pairs launch two or six rockets
 * with gravity switched off, count their ends, and only then run gravity over the cleared squares
 * together.
 */
#include "game/board/powerups/rocket/RocketConsumer.h"

#include <algorithm>
#include <memory>

#include "engine/json/Format.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/audio/AudioManager.h"

using namespace PowerUpBoard;

namespace {

constexpr DropItemType kAcross = DropItemType::RocketHorizontal;
constexpr DropItemType kUpright = DropItemType::RocketVertical;
constexpr int kRocketsOfTheCross = 2;
// Three rows and three columns. AfterAll waits for this many ends, so the number must match the
// launches in ConsumeBombRocket.
constexpr int kRocketsOfTheWideCross = 6;

constexpr SquarePos kBombRocketSquares[] = {
    SquarePos::Self,  SquarePos::Up,         SquarePos::TopLeft,     SquarePos::TopRight, SquarePos::Left,
    SquarePos::Right, SquarePos::BottomLeft, SquarePos::BottomRight, SquarePos::Down,
};

// One flying rocket. The squares of its path have an index: 0 is the rocket's own square, and squares to the left or
// below are negative.
class Rocket : public Tracked {
 public:
  Rocket(SquarePos position, DropItemType type)
      : position(position),
        RocketType(type),
        step(type == kUpright ? SquarePos::Up : SquarePos::Right),
        positionsToRemove(RocketConsumer::GetRocketTriggerPositions(position, type)),
        key(KeyAt(position, "ConsumeRocket")) {
    // The whole path is locked at launch, before the first hit. OnGravityPhase unlocks it, or
    // OnDestroyPhase for squares behind the obstacle that stopped a half.
    MyBoardManager::Instance->LockSquares(positionsToRemove, key, this);
    for (Half& half : halves) half.carriesCarpet = CanSpreadCarpet(position);
  }

  void OnDestroyPhase(int index, int direction) {
    const SquarePos square = position + step * index;
    const SquarePos next = square + step * direction;
    if (!Reaches(square)) {
      // A square outside the path can still border one that is in it. The rope on that edge is
      // broken here, because away from index 0 a struck square breaks only the rope ahead of it.
      if (MyBoardManager::Instance->ValidatePosition(square) && Reaches(next)) BreakRopeBetween(square, next);
    } else if (index != 0 && HalfAt(index).failed) {
      // A stopped half still reports its squares. They aren't struck, but they must be counted, or
      // boardComplete would never come.
      MyBoardManager::Instance->UnlockSquare(square, key);
      CountTriggered();
    } else {
      Strike(index, square, next);
    }
    // A bomb and a rocket together launch six rockets. The outer ones may fly beside the board and reach no square, but
    // must report their end too.
    if (index != 1 || !positionsToRemove.empty()) return;
    boardComplete();
    triggerComplete();
  }

  void OnGravityPhase(int index) {
    const SquarePos square = position + step * index;
    if (!Reaches(square)) return;
    // Relies on each square being reported once in this phase. The path includes the squares
    // behind an obstacle, so a stopped rocket also gets to its last one.
    const bool isLast = ++completeTriggeredCount == positionsToRemove.size();
    if (RocketType != kUpright) {
      MyBoardManager::Instance->UnlockSquare(square, key);
      // In a pair checkGravity is false: the lock goes, but gravity waits for the callback that
      // the rockets share.
      if (checkGravity) RunGravity(square);
    } else if (isLast) {
      // An upright path is a single column, and its squares are unlocked together with the last
      // report. On a path of nine squares the first eight reports only count.
      MyBoardManager::Instance->UnlockSquares(positionsToRemove, key);
      if (checkGravity) RunGravity(positionsToRemove);
    }
    if (!isLast) return;
    CheckMatches(positionsToRemove);
    triggerComplete();
  }

  const int guid = UniqueIncreamentalID::GetNewId();
  bool fromCombo = false;
  bool checkGravity = false;
  Callback<> boardComplete;
  Callback<> triggerComplete;
  MyPowerBoostAnimHelper::RocketHalves Rockets;

 private:
  struct Half {
    bool failed = false;
    bool carriesCarpet = false;
  };

  bool Reaches(SquarePos square) const { return std::ranges::count(positionsToRemove, square) > 0; }
  Half& HalfAt(int index) { return halves[index > 0]; }

  void Strike(int index, SquarePos square, SquarePos next) {
    // Noted before the square is triggered, so that whatever the hit does to the obstacle can't
    // change whether the half stops. The rocket's own square never stops it.
    const BoardCandyObstacleItemModel* const obstacle = square.squareItemModel()->PriorObstacle();
    const bool isBlocked = index != 0 && obstacle && obstacle->blockRocket;
    const SquarePos side = RocketType == kUpright ? SquarePos::Left : SquarePos::Up;
    RocketConsumer::ShakeRocketClose(position, square, side);
    RocketConsumer::ShakeRocketClose(position, square, side * -1);
    if (index != 0) CarryCarpet(HalfAt(index), square);

    MyPowerBoostHandler::Instance->TriggerByRocket(guid, position, square, checkGravity);
    if (index == 0 && !fromCombo) {
      TriggeringCandyHelpers::TriggerAroundEvent(square, TriggeredSourceType::DropDestroy, RocketType);
    }
    CountTriggered();

    if (isBlocked) {
      HalfAt(index).failed = true;
      // The obstacle's square has been hit and counted, but the rope behind it stays whole because
      // of this return. For index -3, Rockets[0] is the half to stop.
      return Animations().FailRocket(Rockets[index > 0], square, RocketType, index < 0);
    }
    BreakRopeBetween(square, next);
    // At the start there is a neighbour on both sides. With the rocket in column 4 and next in
    // column 5, the other square is in column 3.
    if (index == 0) BreakRopeBetween(square, square - (next - square));
  }

  static void CarryCarpet(Half& half, SquarePos square) {
    // A half picks carpet up on one square and lays it from the next one on. If square 2 is the
    // first that can give carpet, laying starts at 3. The other half keeps its own state.
    if (half.carriesCarpet) return LayCarpet(square);
    half.carriesCarpet = CanCarryCarpet(square);
  }

  void CountTriggered() {
    if (++triggeredCount == positionsToRemove.size()) boardComplete();
  }

  const SquarePos position;
  const DropItemType RocketType;
  const SquarePos step;
  const Squares positionsToRemove;
  const std::string key;
  // The first flies to the left or down, the second to the right or up.
  Half halves[2];
  size_t triggeredCount = 0;
  size_t completeTriggeredCount = 0;
};

// Launches with fromCombo true and checkGravity false, so the rocket's own square raises no event
// around it, and gravity is left to whoever supplied triggerComplete.
int LaunchForPair(SquarePos position, DropItemType type, const Callback<>& triggerComplete) {
  return RocketConsumer::ConsumeRocket(position, type, true, false, {}, triggerComplete, false);
}

void LaunchOuterRows(SquarePos center, const Callback<>& triggerComplete) {
  const SquarePos above = center + SquarePos::Up;
  const SquarePos below = center + SquarePos::Down;
  // Both rows are launched, and so locked, before either starting square is triggered.
  const std::pair<SquarePos, int> rockets[] = {{above, LaunchForPair(above, kAcross, triggerComplete)},
                                               {below, LaunchForPair(below, kAcross, triggerComplete)}};
  for (const auto& [square, id] : rockets) {
    if (!IsRealSquare(square)) continue;
    MyPowerBoostHandler::Instance->TriggerByPowerBoost(id, square, kAcross, "ConsumeBombRocket", false);
  }
}

MyPowerBoostAnimHelper::Wave PullTowards(SquarePos center, Vec3 offset) {
  return {EffectsOwner(), [=](const DropCandyItemContainerShakeParam& parameters) {
            MyPowerBoostHandler::Instance->ShakeAllClose(center, parameters, offset);
          }};
}

}  // namespace

void RocketConsumer::ConsumeRocketPowerUp(SquarePos position, DropItemType RocketType, bool fromCombo,
                                          bool checkGravity, Callback<> boardComplete, Callback<> triggerComplete) {
  Animations().AnimateRocketPowerUpEffect(RocketType, position);
  ConsumeRocket(position, RocketType, fromCombo, checkGravity, boardComplete, triggerComplete, false);
  AudioManager::Play(GameplayAudioClipEnum::InGameRocket);
}

void RocketConsumer::ConsumeRocketPowerUp_WithoutEffect(SquarePos position, DropItemType RocketType, bool fromCombo,
                                                        bool checkGravity, Callback<> boardComplete,
                                                        Callback<> triggerComplete) {
  ConsumeRocket(position, RocketType, fromCombo, checkGravity, boardComplete, triggerComplete, true);
}

int RocketConsumer::ConsumeRocket(SquarePos position, DropItemType RocketType, bool fromCombo, bool checkGravity,
                                  Callback<> boardComplete, Callback<> triggerComplete, bool isCrossBomb) {
  DebugClass::DebugNormalMessage(
      Format("ConsumeRocket::: ({0},{1}) ==> type: {2}", position.SquareRow, position.SquareCol, EnumName(RocketType)));
  const auto rocket = std::make_shared<Rocket>(position, RocketType);
  // The callbacks read these fields, so they are filled in before the animation starts.
  rocket->fromCombo = fromCombo;
  rocket->checkGravity = checkGravity;
  rocket->boardComplete = std::move(boardComplete);
  rocket->triggerComplete = std::move(triggerComplete);
  // After this function returns, only the two lambdas keep the rocket alive. Strike needs Rockets
  // to stop a half, so no blocked square may be reported before AnimateRocket returns.
  rocket->Rockets = Animations().AnimateRocket(
      RocketType, position,
      {EffectsOwner(), [=](int index, int direction) { rocket->OnDestroyPhase(index, direction); }},
      {EffectsOwner(), [=](int index, int) { rocket->OnGravityPhase(index); }}, {}, isCrossBomb);
  return rocket->guid;
}

void RocketConsumer::ConsumeRocketRocket(SquarePos primaryPosition, SquarePos secondaryPosition,
                                         SquarePos comboPosition) {
  DebugClass::DebugNormalMessage(Format(
      "ConsumeRocketRocket: ({0},{1}) , ({2},{3}), ({4},{5})", primaryPosition.SquareRow, primaryPosition.SquareCol,
      secondaryPosition.SquareRow, secondaryPosition.SquareCol, comboPosition.SquareRow, comboPosition.SquareCol));
  const Callback<> done = AfterAll(kRocketsOfTheCross, Step([=] { TriggerGravityRocketRocketCombo(comboPosition); }));
  const auto startRockets = [=] {
    // Comes before the launches, because a Rocket decides in its constructor, from its own square,
    // whether its halves start with carpet.
    SpreadCarpet(comboPosition, primaryPosition);
    SpreadCarpet(comboPosition, secondaryPosition);
    LaunchForPair(comboPosition, kAcross, done);
    LaunchForPair(comboPosition, kUpright, done);
    AudioManager::Play(GameplayAudioClipEnum::InGameRocket);
  };
  const Vec3 halfWay = (primaryPosition - secondaryPosition).ToVector3() * 0.5f;
  Animations().AnimateRocketRocket(primaryPosition, secondaryPosition, Step(startRockets),
                                   PullTowards(comboPosition, halfWay));
}

void RocketConsumer::ConsumeBombRocket(SquarePos primaryPosition, SquarePos secondaryPosition,
                                       SquarePos comboPosition) {
  // The six rockets and the gravity after them are centred on the second square; comboPosition
  // only serves the wave.
  const SquarePos center = secondaryPosition;
  const Callback<> done = AfterAll(kRocketsOfTheWideCross, Step([=] { TriggerGravityBombRocketCombo(center); }));
  const auto middleRow = [=] {
    for (const SquarePos neighbour : SquarePos::EightNeighbours) SpreadCarpet(center, center + neighbour);
    LaunchForPair(center, kAcross, done);
  };
  const auto middleColumn = [=] {
    LaunchForPair(center, kUpright, done);
    AudioManager::Play(GameplayAudioClipEnum::InGameRocket);
  };
  const auto outerColumns = [=] {
    LaunchForPair(center + SquarePos::Left, kUpright, done);
    LaunchForPair(center + SquarePos::Right, kUpright, done);
  };
  Animations().AnimateComboBombRocket(center, center - primaryPosition,
                                      {.startWave = PullTowards(comboPosition, {}),
                                       .horizontalRocketPrimary = Step(middleRow),
                                       .horizontalRocketSecondary = Step([=] { LaunchOuterRows(center, done); }),
                                       .verticalRocketPrimary = Step(middleColumn),
                                       .verticalRocketSecondary = Step(outerColumns)});
}

// Offsets are counted from the rocket. For an upright rocket in row 2 of a board of height 9,
// ahead is 6 and behind is 2, which gives 0, then 1 to 6, then -1 and -2: nine in all. A type that
// is neither of the two rockets gives only its own square.
Squares RocketConsumer::GetRocketTriggerPositions(SquarePos position, DropItemType RocketType) {
  Squares line{SquarePos::Self};
  if (RocketType == kAcross || RocketType == kUpright) {
    const CandyLevelModelData& level = *MyBoardManager::Instance->currentLevel;
    const bool isUpright = RocketType == kUpright;
    const SquarePos step = isUpright ? SquarePos::Up : SquarePos::Right;
    const int behind = isUpright ? position.SquareRow : position.SquareCol;
    const int ahead = (isUpright ? level.boardHeight : level.boardWidth) - 1 - behind;
    for (int i = 1; i <= ahead; ++i) line.push_back(step * i);
    for (int i = 1; i <= behind; ++i) line.push_back(step * -i);
  }
  return RealSquaresAround(position, line);
}

Squares RocketConsumer::GetBombRocketPositions(SquarePos position) {
  return RealSquaresAround(position, kBombRocketSquares);
}

void RocketConsumer::ShakeRocketClose(SquarePos basePosition, SquarePos center, SquarePos diffPos) {
  const SquarePos target = center + diffPos;
  if (!IsRealSquare(target)) return;
  if (DropCandyItemContainerHandler* const container = ContainerAt(target)) {
    const MyBoardItemSquareModel& square = *target.squareItemModel();
    // An obstacle decides alone: a fixed one prevents the shake even if the square has a drop
    // item. Without an obstacle there must be an item to shake.
    const bool isLoose = square.PriorObstacle() ? square.PriorObstacle()->isMovableObstacle : square.HasDropItem();
    if (isLoose) container->AnimateRocketShake(target, diffPos.SquareCol, diffPos.SquareRow);
  }
  Startle(target, basePosition, diffPos);
}

void RocketConsumer::TriggerGravityRocketRocketCombo(SquarePos comboPosition) {
  Squares cleared = GetRocketTriggerPositions(comboPosition, kAcross);
  Append(cleared, GetRocketTriggerPositions(comboPosition, kUpright));
  // Runs once both rockets have reported their end, so both lines have been unlocked by then.
  RunGravity(cleared);
}

void RocketConsumer::TriggerGravityBombRocketCombo(SquarePos centerPosition) {
  Squares cleared = GetRocketTriggerPositions(centerPosition, kAcross);
  cleared.push_back(centerPosition);
  // The rows and columns cross in the block of nine around the centre. On a full board of 9 by 9,
  // with the centre away from the edge, 27 + 27 entries cover 45 different squares, so the same
  // square is added more than once.
  for (const SquarePos row : {SquarePos::Up, SquarePos::Down}) {
    Append(cleared, GetRocketTriggerPositions(centerPosition + row, kAcross));
  }
  for (const SquarePos column : {SquarePos::Self, SquarePos::Left, SquarePos::Right}) {
    Append(cleared, GetRocketTriggerPositions(centerPosition + column, kUpright));
  }
  RunGravity(cleared);
}
