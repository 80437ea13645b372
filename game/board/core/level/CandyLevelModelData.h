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

// What falls into the one square comes out at the other.
struct MyCandyPortalModel {
  std::string ToString() const { return "[" + inPosition.ToString() + "," + outPosition.ToString() + "]"; }

  SquarePos inPosition;
  SquarePos outPosition;
};

// The running level. The level master owns it; managers keep a Ref.
struct CandyLevelModelData : Tracked {
  int boardWidth = 5;
  int boardHeight = 5;
  int bgId = 0;
  DropCandyItemSetModel dropCandyItemSetModel;
  // The squares in the order of the level file, then a ring of three void ones around them.
  // To find one, ask its position: pos.squareItemModel().
  std::deque<MyBoardItemSquareModel> squaresModel;
  std::vector<std::shared_ptr<ChocoKulfiItem>> ChocoKulfis;
  std::vector<std::shared_ptr<SquareGroupBlockModel>> squareGroupBlockModel;
  std::vector<MyCandyPortalModel> candyPortalModel;
  std::vector<std::shared_ptr<BreakableRopeItemModel>> breakableRopes;
  std::vector<std::shared_ptr<RopeItemModel>> ropeItemModel;
  // Tutorials show while the player's level is below it.
  int tutorialMaxLevel = 0;
  std::vector<TutorialModel> tutorialModels;
  // The whole board, then the areas of a level that is played in parts.
  std::vector<MultiBoardBaseModel> boardBaseAreas;
  int activeBoostersAt = 0;
};
