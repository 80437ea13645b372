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

// The board's geometry: where the squares lie, which of them are in play, how the camera frames them, and the locks
// that keep a square out of gravity, matching and input. As a range it gives the squares of the active area, void
// ones too:  for (MyBoardItemSquareModel& square : *MyBoardManager::Instance)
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

  // Frames the last area and builds tiles and rim.
  void InitBoard(CandyLevelModelData& level);
  void InitLevel(CandyLevelModelData& level) override { InitBoard(level); }
  void Clear() override;
  void UpdateLevelModel(CandyLevelModelData& level) { currentLevel = &level; }
  // After the board's look has changed.
  void RefreshBoardViews();

  Iterator begin() const { return {*this, 0}; }
  std::default_sentinel_t end() const { return {}; }
  // None between levels.
  Squares* GetAllSquares() const { return currentLevel ? &currentLevel->squaresModel : nullptr; }

  // The middle of a square below Match3Roots, and in the world. A square is one unit.
  Vec2 SquarePositionToRealLocalPosition(SquarePos pos) const;
  Vec2 SquarePositionToRealLocalPosition(int col, int row) const {
    return SquarePositionToRealLocalPosition({col, row});
  }
  Vec2 SquarePositionToRealGlobalPosition(SquarePos pos) const;
  Vec2 SquarePositionToRealGlobalPosition(int col, int row) const {
    return SquarePositionToRealGlobalPosition({col, row});
  }
  // A point on the line between two squares belongs to the lower column or row.
  SquarePos RealPositionToSquarePosition(Vec2 point) const;
  Vec2 WorldPositionToScreenCoordinates(Vec3 point) const;
  // Where the camera stands to show that area; sets its size on the way.
  Vec3 CalculateCameraPosition(int boardAreaIndex);
  // Whether a generator stands on a board of so many rows, for which the camera must make room.
  static bool IsGeneratorOffsetExists(const CandyLevelModelData& level, int height);

  // Whether it lies in the active area.
  bool ValidatePosition(SquarePos pos) const;
  bool ValidatePosition(int col, int row) const { return ValidatePosition({col, row}); }
  int GetBoardAreaIndexOf(SquarePos pos) const { return pos.multiBoardIndex(); }
  bool IsMultipleBoard() const { return currentLevel && currentLevel->boardBaseAreas.size() > 1; }
  bool IsLastBoardIndex() const;
  // Whether play is moving on to the next area.
  bool IsBoardMoving() const;
  // The opening sweep from the last area to the first.
  void StartMultipleBoardAnimation(Callback<> onComplete);
  // Once the board is quiet. Ignored on the last area and during a move.
  void NextBoardArea();
  void StopAreaMoves();
  // Wipes the jellies and ribbons off the active area.
  void TriggerObstacles();

  // A square is locked while it carries any label. One that is set twice goes with one unlock, and at the latest with
  // its owner or the owner's use. HoldSquare gives the same as a token.
  void LockSquare(SquarePos pos, std::string_view label, Owner owner) { HoldSquare(pos, label, owner).Keep(); }
  Lock HoldSquare(SquarePos pos, std::string_view label, Owner owner);
  void UnlockSquare(SquarePos pos, std::string_view label);
  void LockSquares(std::span<const SquarePos> positions, std::string_view label, Owner owner);
  void UnlockSquares(std::span<const SquarePos> positions, std::string_view label);
  bool IsLocked(SquarePos pos) const;
  int LockCount(SquarePos pos) const { return int(LockKeys(pos).size()); }
  std::vector<std::string> LockKeys(SquarePos pos) const;
  std::string GetFirstLockKey(SquarePos pos) const;
  // Logs the labels of all squares and gives them, one a line.
  std::string PrintLocks() const;

  // Every hit area of the board; those of the tiles end up off in any case.
  void ToggleColliders(bool enable);
  // The tiles take touches only while a booster is being aimed.
  void ToggleHammerColliders(bool enable);
  // Lets a tile of the active area shine.
  void AnimateSquareView(SquarePos pos);
  void SetAnimationRootStatus(bool status) { isAnimationRootActive = status; }

  Ref<MyBoardBordersHandler> boardBordersHandler;
  Ref<MyBoardSquaresHandler> boardSquaresHandler;
  Ref<MultiBoardMaskHandler> multiBoardMaskHandler;
  Ref<Camera> match3BoardCamera;
  Ref<BoardBackdrop> backdrop;
  // The pictures of rim and shine.
  std::shared_ptr<BoardViewBGSets> boardLook;
  Vec3 cameraOffset{-1.25f, 0, 0};
  // Holds every object of the board, and moves when the area changes.
  Ref<GameObject> Match3Roots;
  // The parent of bursts, trails and whatever else flies over the board.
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
  // The middle of the screen that the side panels leave free. The camera draws back until the squares fit into it.
  Ref<Rect> boardRoom;
  Vec2 fittedScreen;
  // By the square's hash; made at its first lock.
  std::vector<std::unique_ptr<LockSet>> locks;
};
