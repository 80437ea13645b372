/*
 * Carries out the chosen debug mode on the tapped square. OnPressed takes the mode from
 * Match3CandyDebugManager and puts Swap back, Apply does the work, and the tiles then stop taking
 * touches. The tables translate a mode into a tool, a piece or a rope, while the other modes are
 * tested one by one. SetSquare must come before the first tap, since the other methods read
 * squareModel.
 */
#include "game/devtools/board/MyBoardItemSquareDebugActionCompo.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/blocks/ropes/MyRopeManager.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/level/debug/Match3CandyDebugManager.h"

namespace {

using Mode = Match3DebugActionMod;
using Obstacle = ObstacleItemType;

constexpr int kColours = 6;

const std::map<Mode, Match3BoosterType> kTools{{Mode::Mallet, Match3BoosterType::Mallet},
                                               {Mode::MagicWand, Match3BoosterType::MagicWand},
                                               {Mode::Bomb, Match3BoosterType::BombBooster},
                                               {Mode::CrossBooster, Match3BoosterType::CrossBooster}};

const std::map<Mode, DropItemType> kPieces{{Mode::RocketH, DropItemType::RocketHorizontal},
                                           {Mode::RocketV, DropItemType::RocketVertical},
                                           {Mode::Propeller, DropItemType::Propeller},
                                           {Mode::MultiColorBooster, DropItemType::MultiColorBooster},
                                           {Mode::PinkFruit, DropItemType::PinkFruit}};

const std::map<Mode, Obstacle> kBreakableRopes{{Mode::BreakableRopeLeft, Obstacle::BreakableRopeLeft},
                                               {Mode::BreakableRopeRight, Obstacle::BreakableRopeRight},
                                               {Mode::BreakableRopeBottom, Obstacle::BreakableRopeDown},
                                               {Mode::BreakableRopeUp, Obstacle::BreakableRopeUp}};

const std::map<Mode, Obstacle> kRopes{{Mode::RopeLeft, Obstacle::RopeLeft},
                                      {Mode::RopeRight, Obstacle::RopeRight},
                                      {Mode::RopeBottom, Obstacle::RopeDown},
                                      {Mode::RopeUp, Obstacle::RopeUp}};

// A refused tool shows a tween instead. The mode is already back at Swap by then, so another try
// needs a new choice.
void Strike(Match3BoosterType tool, SquarePos position) {
  MyMatch3BoosterManager& boosters = *MyMatch3BoosterManager::Instance;
  boosters.CanUseOn(tool, position) ? boosters.UseOn(tool, position) : boosters.CreateNotUsableTween(tool, position);
}

}  // namespace

// Keeps only the address, so the square must outlive its use here.
void MyBoardItemSquareDebugActionCompo::SetSquare(MyBoardItemSquareModel& square) { squareModel = &square; }

// Takes the container out of the square first and then destroys it. A square without a container
// is left alone.
void MyBoardItemSquareDebugActionCompo::ClearSquare() {
  DropCandyItemContainerController& containers = *DropCandyItemContainerController::Instance;
  if (containers.IsContainerAt(squareModel->pos))
    containers.DestroyContainerOf(containers.RemoveContainerAt(*squareModel));
}

void MyBoardItemSquareDebugActionCompo::OnPressed(const Touch&) {
  // Reads and resets in one step, so a choice serves one tap. The next tap finds Swap and does
  // nothing unless a new mode is chosen.
  const Mode mode = std::exchange(Match3CandyDebugManager::Instance->Match3DebugActionMod, Mode::Swap);
  Log::Info("DebugManager.Instance.Match3DebugActionMod ::: ", EnumName(mode));
  if (mode == Mode::Swap) return;
  Apply(mode);
  // The action is done, so the tiles stop taking touches. Otherwise they would catch those that are meant for the
  // pieces.
  MyBoardManager::Instance->ToggleHammerColliders(false);
}

void MyBoardItemSquareDebugActionCompo::Apply(Mode mode) {
  const SquarePos position = squareModel->pos;
  const auto putPiece = [&](DropItemType kind) {
    ClearSquare();
    DropCandyItemManager::Instance->CreateDropCandy(position, kind, true);
  };
  const auto putObstacle = [&](Obstacle kind) {
    // What is on the square stays only if there is no obstacle yet and the new kind has
    // HaltsPiece. Otherwise the square is emptied first.
    if (squareModel->HasObstacleItem() || !ObstacleFamilies::Has(kind, ObstacleFamilies::HaltsPiece)) ClearSquare();
    BoardCandyObstacleItemHandler::Instance->CreateObstacleItem(position, kind);
  };
  // These tests are not a chain of else, because PinkFruit matches two of them: it is in kPieces
  // and also puts PinkJelly1. The piece must come first, since putPiece clears the square.
  if (kTools.contains(mode)) Strike(kTools.at(mode), position);
  if (kPieces.contains(mode)) putPiece(kPieces.at(mode));
  if (mode == Mode::Obstacle) putObstacle(Match3CandyDebugManager::Instance->chosenObstacle);
  if (mode == Mode::PinkFruit) putObstacle(Obstacle::PinkJelly1);
  if (kBreakableRopes.contains(mode)) {
    BreakableRopeManager::Instance->InjectBreakableRopeChecker();
    BreakableRopeManager::Instance->CreateBreakableRope(position, kBreakableRopes.at(mode));
  }
  if (kRopes.contains(mode)) {
    MyRopeManager::Instance->InjectRopeChecker();
    MyRopeManager::Instance->CreateRope(position, kRopes.at(mode));
  }
  // The kinds take turns and are not drawn at random. Index 0 gives 1, index 5 gives 6 and index 6
  // gives 1 again.
  if (mode == Mode::MultiColorBoosterDrop) putPiece(DropItemType(randomDropIndex++ % kColours + 1));
  if (mode == Mode::BackCarpet) BackCarpetClothManager::Instance->CreateBackCarpetAt(position);
  if (mode == Mode::EraseAll) ClearSquare();
  if (mode == Mode::EraseDrop) EraseDrop();
}

// Removes the piece but spares an obstacle on the same square. Without an obstacle the whole
// container can go; with one, only the drop's object and its entry in the model are removed.
void MyBoardItemSquareDebugActionCompo::EraseDrop() {
  if (!squareModel->HasDropItem()) return;
  if (!squareModel->HasObstacleItem()) return ClearSquare();
  auto* const handler = DropCandyItemContainerController::Instance->GetContainerController(*squareModel);
  if (handler && handler->dropItemController) {
    // The handler's pointer is emptied before the despawn, so it does not go on pointing to the
    // old object.
    GarbageBoy::DespawnThis(&std::exchange(handler->dropItemController, nullptr)->Object());
  }
  // The model is cleared even when no handler was found.
  squareModel->container->dropItemModel = nullptr;
}
