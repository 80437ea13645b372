#pragma once

#include <deque>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Lock.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/level/CandyLevelModelData.h"

class BoardAreaMover;
class BoardBackdrop;
class Camera;
class MultiBoardMaskHandler;
class MyBoardBordersHandler;
class MyBoardSquaresHandler;
class Rect;
struct BoardViewBGSets;

// The board's geometry: where the squares lie, which of them are in play, and how the camera shows them. It also keeps
// the locks of squares. Gravity, matches and input leave a locked square alone.
//
// A loop over the manager visits all squares of the active area, including void ones:
//   for (MyBoardItemSquareModel& square : *MyBoardManager::Instance)
class MyBoardManager final : public BoardManager<MyBoardManager> {
 public:
  using Squares = std::deque<MyBoardItemSquareModel>;

  class Iterator {
   public:
    Iterator(const MyBoardManager& board, size_t index);
    MyBoardItemSquareModel& operator*() const { return board->currentLevel->squaresModel[index]; }
    Iterator& operator++() { return *this = Iterator(*board, index + 1); }
    bool operator==(std::default_sentinel_t) const {
      return !board->currentLevel || index >= board->currentLevel->squaresModel.size();
    }

   private:
    const MyBoardManager* board;
    size_t index;
  };

  static void Describe(Description<MyBoardManager>& type);

  // Points the camera at the level's last area, and builds the tiles and the rim.
  void InitBoard(CandyLevelModelData& level);
  void InitLevel(CandyLevelModelData& level) override { InitBoard(level); }
  void Clear() override;
  void UpdateLevelModel(CandyLevelModelData& level) { currentLevel = &level; }
  // Builds the tiles and the rim again. Call this after `boardLook` has changed.
  void RefreshBoardViews();

  Iterator begin() const { return {*this, 0}; }
  std::default_sentinel_t end() const { return {}; }
  // Returns null while no level is loaded.
  Squares* GetAllSquares() const { return currentLevel ? &currentLevel->squaresModel : nullptr; }

  // These four return the middle of a square, the "Local" ones relative to Match3Roots and the "Global" ones in the
  // world. A square is one unit wide.
  Vec2 SquarePositionToRealLocalPosition(SquarePos pos) const;
  Vec2 SquarePositionToRealLocalPosition(int col, int row) const {
    return SquarePositionToRealLocalPosition({col, row});
  }
  Vec2 SquarePositionToRealGlobalPosition(SquarePos pos) const;
  Vec2 SquarePositionToRealGlobalPosition(int col, int row) const {
    return SquarePositionToRealGlobalPosition({col, row});
  }
  // Returns the square at a point in the world. A point on the line between two squares belongs to the lower column or
  // row.
  SquarePos RealPositionToSquarePosition(Vec2 point) const;
  Vec2 WorldPositionToScreenCoordinates(Vec3 point) const;
  // Returns the position from which the camera shows the area. Also sets the camera's size.
  Vec3 CalculateCameraPosition(int boardAreaIndex);
  // True if there is a generator above a board of `height` rows, and the camera must leave room for it.
  static bool IsGeneratorOffsetExists(const CandyLevelModelData& level, int height);

  // True if the square is in the active area.
  bool ValidatePosition(SquarePos pos) const;
  bool ValidatePosition(int col, int row) const { return ValidatePosition({col, row}); }
  int GetBoardAreaIndexOf(SquarePos pos) const { return pos.multiBoardIndex(); }
  bool IsMultipleBoard() const { return currentLevel && currentLevel->boardBaseAreas.size() > 1; }
  bool IsLastBoardIndex() const;
  // True from the call of NextBoardArea until the next area has arrived.
  bool IsBoardMoving() const;
  // Shows the whole level at its start: the board slides from the last area to the first.
  void StartMultipleBoardAnimation(Callback<> onComplete);
  // Moves on to the next area as soon as the board is at rest. Does nothing in the last area, or if the board is
  // already moving.
  void NextBoardArea();
  void StopAreaMoves();
  // Removes the jellies and ribbons from the active area.
  void TriggerObstacles();

  // A square is locked while it has at least one label. A label that was set twice is removed by one unlock. A label is
  // also removed when its owner is destroyed or returns to the pool. HoldSquare returns the lock as an object, which
  // can be released without the label.
  void LockSquare(SquarePos pos, std::string_view label, Owner owner) { HoldSquare(pos, label, owner).Keep(); }
  Lock HoldSquare(SquarePos pos, std::string_view label, Owner owner);
  void UnlockSquare(SquarePos pos, std::string_view label);
  void LockSquares(std::span<const SquarePos> positions, std::string_view label, Owner owner);
  void UnlockSquares(std::span<const SquarePos> positions, std::string_view label);
  bool IsLocked(SquarePos pos) const;
  int LockCount(SquarePos pos) const { return int(LockKeys(pos).size()); }
  std::vector<std::string> LockKeys(SquarePos pos) const;
  std::string GetFirstLockKey(SquarePos pos) const;
  // Logs the labels of all locked squares. Also returns them, one in each line.
  std::string PrintLocks() const;

  // Switches all hit areas of the board on or off. Those of the tiles are switched off in both cases.
  void ToggleColliders(bool enable);
  // Switches the hit areas of the tiles on or off. They are needed only while the player aims a tool.
  void ToggleHammerColliders(bool enable);
  // Lets the square's tile shine, if it is in the active area.
  void AnimateSquareView(SquarePos pos);
  void SetAnimationRootStatus(bool status) { isAnimationRootActive = status; }

  Ref<MyBoardBordersHandler> boardBordersHandler;
  Ref<MyBoardSquaresHandler> boardSquaresHandler;
  Ref<MultiBoardMaskHandler> multiBoardMaskHandler;
  Ref<Camera> match3BoardCamera;
  Ref<BoardBackdrop> backdrop;
  // The pictures of the board's rim and of the light on shining tiles.
  std::shared_ptr<BoardViewBGSets> boardLook;
  Vec3 cameraOffset{-1.25f, 0, 0};
  // The parent of all objects on the board. It slides when play moves on to another area.
  Ref<GameObject> Match3Roots;
  // The parent of everything that flies over the board, such as particles and trails.
  Ref<GameObject> animationsRoot;
  int activeBoardAreaIndex = 0;
  bool isAnimationRootActive = true;
  Ref<CandyLevelModelData> currentLevel;

 private:
  void OnManagerCreated() override;
  void FitToScreen();
  float CameraSizeToFit(Vec2 halfExtent) const;
  void FitSurroundings();
  LockSet* LocksOf(SquarePos pos) const;

  Ref<BoardAreaMover> areaMover;
  // The part of the screen that the side panels leave free. The camera shows more of the world until the squares fit
  // into it.
  Ref<Rect> boardRoom;
  Vec2 fittedScreen;
  // The locks of each square, by its hash. Null until the square is locked for the first time.
  std::vector<std::unique_ptr<LockSet>> locks;
};
