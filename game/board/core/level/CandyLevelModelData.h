#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "game/board/core/areas/MultiBoardBaseModel.h"
#include "game/board/core/level/TutorialModel.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/board/pieces/drops/DropCandyItemSetModel.h"

class BreakableRopeItemModel;
class ChocoKulfiItem;
class RopeItemModel;
class SquareGroupBlockModel;

// A portal. What falls into the one square comes out at the other.
struct MyCandyPortalModel {
  std::string ToString() const { return "[" + inPosition.ToString() + "," + outPosition.ToString() + "]"; }

  SquarePos inPosition;
  SquarePos outPosition;
};

// The running level. MyCandyLevelMaster owns it; managers keep a Ref to it.
struct CandyLevelModelData : Tracked {
  int boardWidth = 5;
  int boardHeight = 5;
  int bgId = 0;
  DropCandyItemSetModel dropCandyItemSetModel;
  // The squares in the order of the level file, and after them a border of void squares, three wide. To get the square
  // at a position, call `pos.squareItemModel()`.
  std::deque<MyBoardItemSquareModel> squaresModel;
  std::vector<std::shared_ptr<ChocoKulfiItem>> ChocoKulfis;
  std::vector<std::shared_ptr<SquareGroupBlockModel>> squareGroupBlockModel;
  std::vector<MyCandyPortalModel> candyPortalModel;
  std::vector<std::shared_ptr<BreakableRopeItemModel>> breakableRopes;
  std::vector<std::shared_ptr<RopeItemModel>> ropeItemModel;
  // The tutorials are shown only if the player's level is below this one.
  int tutorialMaxLevel = 0;
  std::vector<TutorialModel> tutorialModels;
  // The first entry is the whole board. If the level is played in parts, one entry for each area follows.
  std::vector<MultiBoardBaseModel> boardBaseAreas;
  int activeBoostersAt = 0;
};
