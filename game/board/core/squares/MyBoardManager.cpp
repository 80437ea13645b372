/*
 * Places the level's grid in the world, frames it with the camera and keeps a set of locks for
 * each square. InitBoard takes the level, makes its last area active, sets the camera and then
 * builds the views; Clear undoes this and lets go of the level. The active area's index is shared
 * state: it picks the area to frame, and through ValidatePosition it decides which squares a loop
 * over the manager visits. Conversions between squares and world positions follow Match3Roots, so
 * their results change while the board slides. They read the level's size and need a loaded level.
 */
#include "game/board/core/squares/MyBoardManager.h"

#include "engine/draw/Camera.h"
#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"
#include "game/board/core/areas/BoardAreaMover.h"
#include "game/board/core/areas/MultiBoardMaskHandler.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/CandySpawnPatternModel.h"
#include "game/board/core/views/BoardBackdrop.h"
#include "game/board/core/views/BoardViewBGSets.h"
#include "game/board/core/views/MyBoardBorderView.h"
#include "game/board/core/views/MyBoardSquaresView.h"

REGISTER(MyBoardManager);

namespace {

// The camera always shows at least this many rows and columns, even if the board has fewer.
constexpr int kMinFramedSquares = 8;
// In squares, added on each side of the framed area.
constexpr float kFrameMargin = 0.25f;
// Added to half the width, so the camera shows twice this much more across, if the width decides
// its size.
constexpr float kSideColumnWidth = 2.5f;
constexpr float kGeneratorLift = 0.25f;
// Up to this height, a board leaves enough room for generators above it.
constexpr int kRoomyHeight = 6;

}  // namespace

// Skips ahead to the next square of the active area. Since operator++ builds a new iterator, it
// skips in the same way. The comparison with the end must come first, because the square can't be
// read past the last index or without a level.
MyBoardManager::Iterator::Iterator(const MyBoardManager& board, size_t index) : board(&board), index(index) {
  while (*this != std::default_sentinel && !board.ValidatePosition((**this).pos)) ++this->index;
}

void MyBoardManager::Describe(Description<MyBoardManager>& type) {
  type.Field("boardBordersHandler", &MyBoardManager::boardBordersHandler)
      .Field("boardSquaresHandler", &MyBoardManager::boardSquaresHandler)
      .Field("multiBoardMaskHandler", &MyBoardManager::multiBoardMaskHandler)
      .Field("match3BoardCamera", &MyBoardManager::match3BoardCamera)
      .Field("backdrop", &MyBoardManager::backdrop)
      .Field("boardLook", &MyBoardManager::boardLook)
      .Field("cameraOffset", &MyBoardManager::cameraOffset)
      .Field("Match3Roots", &MyBoardManager::Match3Roots)
      .Field("animationsRoot", &MyBoardManager::animationsRoot)
      .Field("boardRoom", &MyBoardManager::boardRoom)
      .Field("areaMover", &MyBoardManager::areaMover);
}

void MyBoardManager::InitBoard(CandyLevelModelData& level) {
  currentLevel = &level;
  // This number is used both as an index into boardBaseAreas and for comparison with a square's
  // multiBoardIndex. A level with a single entry gets 0, which lets all areas pass in
  // ValidatePosition.
  activeBoardAreaIndex = int(level.boardBaseAreas.size()) - 1;
  // Must come before FitSurroundings, which leaves the masks alone while the root is inactive.
  Match3Roots->SetActive(true);
  // End a shake that is still running. Otherwise it would move the camera back to its place in the last level.
  Tween::CompleteAll(&match3BoardCamera->Object());
  match3BoardCamera->Object().SetPosition(CalculateCameraPosition(activeBoardAreaIndex));
  backdrop->Show(level.bgId);
  FitSurroundings();
  boardBordersHandler->SetBorders();
  boardSquaresHandler->SetSquares();
}

// The views and locks are cleared even if no level is loaded. The level is let go last, because
// its squares must first give up their containers.
void MyBoardManager::Clear() {
  StopAreaMoves();
  activeBoardAreaIndex = 0;
  boardBordersHandler->Clear();
  boardSquaresHandler->Clear();
  locks.clear();
  if (!currentLevel) return;
  for (MyBoardItemSquareModel& square : currentLevel->squaresModel) square.container = nullptr;
  currentLevel = nullptr;
}

void MyBoardManager::RefreshBoardViews() {
  boardBordersHandler->Clear();
  boardBordersHandler->SetBorders();
  boardSquaresHandler->Clear();
  boardSquaresHandler->SetSquares();
}

// Fits the board to the screen again, for example when a phone is unfolded. Waits a frame, because the side panels need
// one to find their new places.
void MyBoardManager::OnManagerCreated() {
  Device::OnChanged.Add(this, [this] { Tween::After(this, 0, &MyBoardManager::FitToScreen); });
}

void MyBoardManager::FitToScreen() {
  // The device may report changes that leave the screen's size as it was. Comparing with the size
  // of the last fit avoids needless work then.
  if (!currentLevel || match3BoardCamera->ScreenBox().Size() == fittedScreen) return;
  // Set only the camera's size. The returned position isn't needed, because the camera stands still and the areas slide
  // under it.
  CalculateCameraPosition(int(currentLevel->boardBaseAreas.size()) - 1);
  FitSurroundings();
}

void MyBoardManager::FitSurroundings() {
  fittedScreen = match3BoardCamera->ScreenBox().Size();
  backdrop->Fit();
  if (Match3Roots->IsActive()) multiBoardMaskHandler->InitMasks(false, true);
}

Vec2 MyBoardManager::SquarePositionToRealLocalPosition(SquarePos pos) const {
  // The division drops the remainder. On a board 9 wide, column 4 lies at 0 and the board is
  // centred. On one 8 wide, columns 0 to 7 lie at -4 to 3, so its middle is at -0.5. The camera
  // therefore aims at the middle of the area and not at the root.
  return (pos - SquarePos{currentLevel->boardWidth / 2, currentLevel->boardHeight / 2}).ToVector2();
}

Vec2 MyBoardManager::SquarePositionToRealGlobalPosition(SquarePos pos) const {
  return Match3Roots->Position().XY() + SquarePositionToRealLocalPosition(pos);
}

SquarePos MyBoardManager::RealPositionToSquarePosition(Vec2 point) const {
  const Vec2 squares = point - SquarePositionToRealGlobalPosition(0, 0);
  // Rounds halves down, unlike PosFromVector2: 2.5 gives ceil(2.0) = 2, and 2.6 gives ceil(2.1) =
  // 3.
  return {int(std::ceil(squares.x - 0.5f)), int(std::ceil(squares.y - 0.5f))};
}

Vec2 MyBoardManager::WorldPositionToScreenCoordinates(Vec3 point) const {
  return match3BoardCamera->WorldToScreen(point);
}

Vec3 MyBoardManager::CalculateCameraPosition(int boardAreaIndex) {
  const MultiBoardBaseModel& area = currentLevel->boardBaseAreas.at(boardAreaIndex);
  // Both corners belong to the area, so one is added in each direction: from [0,0] to [8,8] there
  // are 9 columns and 9 rows.
  const SquarePos extent = area.endPosition - area.startPosition + SquarePos::TopRight;
  const bool hasGenerator = IsGeneratorOffsetExists(*currentLevel, extent.SquareRow);
  const auto halfOf = [](int squares) { return float(std::max(squares, kMinFramedSquares)) / 2 + kFrameMargin; };
  const float halfHeight = halfOf(extent.SquareRow + (hasGenerator ? 1 : 0));
  const float halfWidth = halfOf(extent.SquareCol) + kSideColumnWidth;
  const float besidePanels = CameraSizeToFit(extent.ToVector2() / 2);
  // The size is half the visible height, so the half width is divided by the aspect. For 9 by 9
  // squares with a generator, halfHeight is 10 / 2 + 0.25 = 5.25 and halfWidth is 4.5 + 0.25 + 2.5
  // = 7.25. At an aspect of 2 the latter needs only 3.625, so the height decides unless the panels
  // ask for more.
  match3BoardCamera->SetSize(std::max({halfHeight, halfWidth / match3BoardCamera->Aspect(), besidePanels}));

  const Vec2 middle =
      (SquarePositionToRealGlobalPosition(area.startPosition) + SquarePositionToRealGlobalPosition(area.endPosition)) /
      2;
  // The extra row for a generator adds half a unit above and below. Lifting the camera shifts some
  // of the lower half to the top, where the generator is.
  return Vec3(middle.x, middle.y + (hasGenerator ? kGeneratorLift : 0), match3BoardCamera->Object().Position().z) +
         cameraOffset;
}

float MyBoardManager::CameraSizeToFit(Vec2 halfExtent) const {
  const Box room = boardRoom->ScreenBox();
  // Zero never wins the maximum in CalculateCameraPosition, so an empty room has no say. It would
  // also lead to a division by zero below.
  if (room.IsEmpty()) return 0;
  // This is half the true ratio, because it sets half the extent against the full room. That makes
  // the result a camera size, which is also a half. With a half extent of 4.5 each way, a room of
  // 900 by 1000 and a screen 1080 high, it is 0.005 * 1080 = 5.4. The screen then shows 10.8
  // units, and 9 squares fill exactly 900.
  const float unitsPerPixel = std::max(halfExtent.x / room.Width(), halfExtent.y / room.Height());
  return unitsPerPixel * match3BoardCamera->ScreenBox().Height();
}

bool MyBoardManager::IsGeneratorOffsetExists(const CandyLevelModelData& level, int height) {
  return height > kRoomyHeight && std::ranges::any_of(level.squaresModel, [height](const auto& square) {
           // Rows count from 0, so with a height of 9 a generator matters from row 8 upwards.
           return square.isSpawnZone && square.spawnPatternType && square.spawnPatternType->isGenerator &&
                  square.pos.SquareRow >= height - 1;
         });
}

bool MyBoardManager::ValidatePosition(SquarePos pos) const {
  const int area = pos.multiBoardIndex();
  // While area 0 is active, a square of any area passes, but one with -1 is still refused.
  return area == activeBoardAreaIndex || (activeBoardAreaIndex == 0 && area >= 0);
}

bool MyBoardManager::IsLastBoardIndex() const {
  return currentLevel && activeBoardAreaIndex == currentLevel->boardBaseAreas.back().index;
}

bool MyBoardManager::IsBoardMoving() const { return areaMover->IsMovingOn(); }

void MyBoardManager::StartMultipleBoardAnimation(Callback<> onComplete) {
  areaMover->StartSweep(std::move(onComplete));
}

void MyBoardManager::NextBoardArea() {
  // The level is checked separately, because IsLastBoardIndex is also false when there is none.
  if (currentLevel && !IsLastBoardIndex()) areaMover->MoveOn();
}

void MyBoardManager::StopAreaMoves() { areaMover->Stop(); }

void MyBoardManager::TriggerObstacles() {
  using namespace BoardCandyObstacleItemTypeExtension;
  for (const MyBoardItemSquareModel& square : *this) {
    const BoardCandyObstacleItemModel* const top = square.PriorObstacle();
    if (!top || !(CheckIsJelly(top->type) || CheckIsRibbon(top->type) || top->type == ObstacleItemType::YellowJelly1))
      continue;
    // The number of hits is read once, before the first hit changes the obstacle. The top obstacle
    // is fetched anew for each hit, since it may be gone or replaced by then, and `top` must not
    // be used any more.
    for (int hits = top->durability; hits > 0 && square.PriorObstacle(); --hits) {
      // Without this, the layer that a hit uncovers would refuse the next hit for a moment.
      square.PriorObstacle()->triggerDelay = 0;
      TriggeringCandyHelpers::TriggerEvent(square.pos, TriggeredSourceType::PowerBoost);
    }
  }
}

Lock MyBoardManager::HoldSquare(SquarePos pos, std::string_view label, Owner owner) {
  const int hash = pos.hash();
  // A position outside the pool gets an empty lock, and IsLocked stays false for it.
  if (hash < 0) return {};
  // The list is empty until the first lock after a Clear, and then grows to the whole pool at
  // once.
  if (hash >= int(locks.size())) locks.resize(SquarePos::PoolSize());
  if (!locks[hash]) {
    locks[hash] = std::make_unique<LockSet>(Concat("square ", pos));
    // Subscribed only when the set is created, so further labels on the square don't add more
    // calls. The controller is looked up at the time of the call, as it may be missing then.
    locks[hash]->OnFreed.Add(this, [pos] {
      if (const auto gravity = Match3BoardGravityController::Instance) gravity->OnSquareFreed(pos);
    });
  }
  return locks[hash]->Take(label, owner);
}

void MyBoardManager::UnlockSquare(SquarePos pos, std::string_view label) {
  if (LockSet* const labels = LocksOf(pos)) labels->Remove(label);
}

void MyBoardManager::LockSquares(std::span<const SquarePos> positions, std::string_view label, Owner owner) {
  for (const SquarePos pos : positions) LockSquare(pos, label, owner);
}

void MyBoardManager::UnlockSquares(std::span<const SquarePos> positions, std::string_view label) {
  for (const SquarePos pos : positions) UnlockSquare(pos, label);
}

bool MyBoardManager::IsLocked(SquarePos pos) const {
  const LockSet* const labels = LocksOf(pos);
  return labels && !labels->IsFree();
}

std::vector<std::string> MyBoardManager::LockKeys(SquarePos pos) const {
  return IsLocked(pos) ? LocksOf(pos)->Keys() : std::vector<std::string>();
}

// Calling front() on an empty list is undefined, hence the check.
std::string MyBoardManager::GetFirstLockKey(SquarePos pos) const { return IsLocked(pos) ? LockKeys(pos).front() : ""; }

std::string MyBoardManager::PrintLocks() const {
  std::string lines;
  for (size_t hash = 0; hash < locks.size(); ++hash) {
    if (!locks[hash]) continue;
    for (const std::string& label : locks[hash]->Keys()) {
      // The log shows the square's index in the pool, not its column and row. The returned text
      // has the labels alone.
      Log::Info(hash, " - ", label);
      lines += label + "\n";
    }
  }
  return lines;
}

LockSet* MyBoardManager::LocksOf(SquarePos pos) const {
  const int hash = pos.hash();
  // The upper bound matters too, because the list has no entries before the first lock.
  return hash >= 0 && hash < int(locks.size()) ? locks[hash].get() : nullptr;
}

void MyBoardManager::ToggleColliders(bool enable) {
  // This also reaches the hit areas of the tiles, so the call below must stay last. A caller that
  // wants the tiles to take touches has to call ToggleHammerColliders(true) afterwards.
  for (HitArea* const area : Match3Roots->GetBelow<HitArea>(true)) area->SetEnabled(enable);
  // The tiles lie above the pieces and would take their touches.
  ToggleHammerColliders(false);
}

void MyBoardManager::ToggleHammerColliders(bool enable) { boardSquaresHandler->SetColliders(enable); }

void MyBoardManager::AnimateSquareView(SquarePos pos) {
  if (ValidatePosition(pos)) boardSquaresHandler->myBoardSquaresView->AnimateSquare(pos);
}
