/*
 * Decides whether a tool can be used on a square and carries out the strike. kRules pairs each
 * supported tool with a test and an action. CanUse finds the row and runs the test, and Impact
 * calls CanUse before the action, so a strike can rely on what its test has established. The
 * strikes pass the work on to the power-up consumers, the hit helpers and the container functions,
 * and add to the level's goals where needed. False from Impact means that the tool was refused or
 * had no effect.
 */
#include "game/board/powerups/ToolRules.h"

#include <algorithm>

#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/blocks/lines/LineBlockModels.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/shell/audio/AudioManager.h"

namespace {

using Goal = Match3TargetItemEnum;
using TriggeringCandyHelpers::TriggerEvent;

// These two lists name the exceptions. A block or top obstacle of any other type can be hammered,
// so a new type that must resist the mallet has to be added here.
constexpr SquareGroupBlockType kHammerProofBlocks[] = {SquareGroupBlockType::CandyCollectorBlock,
                                                       SquareGroupBlockType::BigPenguin,
                                                       SquareGroupBlockType::WhiteYellowCreamMachine};
constexpr ObstacleItemType kHammerProofObstacles[] = {
    ObstacleItemType::LetterBoxCandy2, ObstacleItemType::LetterBoxCandy3, ObstacleItemType::ChickenFlyBird2,
    ObstacleItemType::ChestObstacle2, ObstacleItemType::ChestObstacle3};

Match3MyTargetItemManager& Goals() { return *Match3MyTargetItemManager::Instance; }

// Returns the square's piece, or null if a tool can't break it: under an obstacle, or if it must leave the board at an
// exit.
const DropCandyItemModel* BreakablePiece(const MyBoardItemSquareModel& square) {
  const DropCandyItemModel* const piece = square.HasObstacleItem() ? nullptr : square.DropItem();
  return piece && !DropCandyItemManager::LeavesAtExit(piece->type) ? piece : nullptr;
}

bool HasIce(SquarePos position) {
  return MyChocoKulfiManager::Instance && MyChocoKulfiManager::Instance->GetIceObstacle(position);
}

// The first layer found decides, in the order piece, block, top obstacle, ice. A BigPenguin
// therefore gives false even if there is ice on the square, because the ice is not looked at.
bool CanHammer(const MyBoardItemSquareModel& square) {
  if (BreakablePiece(square)) return true;
  if (const SquareGroupBlockModel* const block = PowerUpBoard::BlockAt(square.pos))
    return std::ranges::count(kHammerProofBlocks, block->type) == 0;
  const BoardCandyObstacleItemModel* const top = square.PriorObstacle();
  return top ? std::ranges::count(kHammerProofObstacles, top->type) == 0 : HasIce(square.pos);
}

// Neighbours are hit only after the candy is gone. JamCupsBlock gets an event of its own, because
// it passes on the kind of the candy, which the Neighbor event is not given.
void SmashCandy(SquarePos position, DropItemType kind) {
  Goals().CreateTween(position, kind, 0);
  PowerUpBoard::RemoveContainer(position);
  TriggeringCandyHelpers::TriggerAroundEvent(position, TriggeredSourceType::Neighbor);
  for (const SquarePos step : SquarePos::FourNeighbours) {
    const SquareGroupBlockModel* const block = PowerUpBoard::BlockAt(position + step);
    if (block && block->type == SquareGroupBlockType::JamCupsBlock)
      TriggerEvent(position + step, TriggeredSourceType::DropDestroy, kind);
  }
}

// Takes `kind` by value because the piece's model can be destroyed on the way. The destroyed
// signal must come first, while the piece's controller can still be found.
bool SmashPiece(SquarePos position, DropItemType kind) {
  ToolRules::RaiseDropDestroyed(position);
  // This case stands before the general power-up test, so the hammer does not send a multi-colour
  // booster through UsePowerBoost. No swap partner exists, hence nullopt and None, and the goal
  // count and the removal are done here.
  if (kind == DropItemType::MultiColorBooster) {
    MultiColorBoosterConsumer::ConsumeMultiColorBooster(position, std::nullopt, DropItemType::None);
    Goals().AddToTargetItem(Goal::MultiColorBooster, 1);
    PowerUpBoard::RemoveContainer(position);
    return true;
  }
  if (MyPowerBoostHandler::IsPowerBoost(kind)) return MyPowerBoostHandler::Instance->UsePowerBoost(position);
  SmashCandy(position, kind);
  return true;
}

// Hits the obstacle, block or ice on the square. Returns true if the hit had an effect.
bool HammerLayer(SquarePos position) {
  // Holding the manager's pointer keeps the block alive through the hit, so its layers can be
  // counted afterwards.
  const BlockModelPtr block = SquareGroupBlockManager::Instance->GetSquareGroupBlock(position);
  const BoardCandyObstacleItemModel* const top = position.squareItemModel()->PriorObstacle();
  // Must be worked out before the hit, which can change the obstacle. Once the goal takes no more
  // sunflowers, the flower is still hit, but the result is false.
  const bool isSpentFlower = top && IsBetween(top->type, ObstacleItemType::SunFlower1, ObstacleItemType::SunFlower3) &&
                             !Goals().CanAdd(Goal::SunFlower);
  // A pillar accepts every hit. Only the number of its layers tells whether the hit had an effect.
  const auto pillar = std::dynamic_pointer_cast<const PillerBalloonBlockModel>(block);
  // With 3 layers before the hit, 2 afterwards give true and 3 give false, whatever TriggerEvent
  // returned.
  const int layers = pillar ? pillar->LayersLeft() : 0;
  const bool isTaken = TriggerEvent(position, TriggeredSourceType::Mallet);
  return pillar ? pillar->LayersLeft() < layers : isTaken && !isSpentFlower;
}

// A breakable piece goes first, and if it can't be smashed, nothing else is hit. The layer below
// is then hit only if there is ice, whereas a square without such a piece always gets the layer
// hit.
bool Hammer(SquarePos position) {
  const DropCandyItemModel* const piece = BreakablePiece(*position.squareItemModel());
  if (piece && !SmashPiece(position, piece->type)) return false;
  // From here on `piece` may only be tested for null, since SmashPiece can have destroyed the
  // model.
  const bool hasHit = (!piece || HasIce(position)) && HammerLayer(position);
  return piece || hasHit;
}

// Fires two rockets, but the pair adds only 1 to the rocket goal and plays one sound.
bool ShootCross(SquarePos position) {
  for (const DropItemType rocket : {DropItemType::RocketVertical, DropItemType::RocketHorizontal})
    RocketConsumer::ConsumeRocketPowerUp_WithoutEffect(position, rocket, false, true);
  Goals().AddToTargetItem(Goal::Rocket, 1);
  AudioManager::Play(GameplayAudioClipEnum::CrossBooster);
  return true;
}

bool CanClear(const MyBoardItemSquareModel& square) {
  const DropCandyItemModel* const piece = BreakablePiece(square);
  return piece && !piece->IsPowerBoost;
}

// Reads the piece without a null test, relying on CanClear having passed just before.
bool WaveWand(SquarePos position) {
  MultiColorBoosterConsumer::ConsumeMagicWand(position, position.squareItemModel()->DropItem()->type);
  return true;
}

bool LightBomb(SquarePos position) {
  BombConsumer::ConsumeBomb_NoEffect(position);
  Goals().AddToTargetItem(Goal::Bomb, 1);
  AudioManager::Play(GameplayAudioClipEnum::BombBooster);
  return true;
}

struct Rule {
  Match3BoosterType tool;
  // Must not change the board, because CanUse can be asked without a strike to follow.
  bool (*canUse)(const MyBoardItemSquareModel& square);
  // Uses the tool on the square. Returns false if that had no effect.
  bool (*strike)(SquarePos position);
};

constexpr Rule kRules[] = {
    {Match3BoosterType::Mallet, CanHammer, Hammer},
    {Match3BoosterType::MagicWand, CanClear, WaveWand},
    {Match3BoosterType::CrossBooster, CanClear, ShootCross},
    {Match3BoosterType::BombBooster, CanClear, LightBomb},
};

// Returns null for a tool without a row, such as None, and CanUse then refuses it.
const Rule* RuleOf(Match3BoosterType tool) {
  const auto* const rule = std::ranges::find(kRules, tool, &Rule::tool);
  return rule == std::end(kRules) ? nullptr : rule;
}

}  // namespace

bool ToolRules::CanUse(Match3BoosterType tool, SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  const Rule* const rule = RuleOf(tool);
  return rule && square && !MyBoardManager::Instance->IsLocked(position) && rule->canUse(*square);
}

// The order matters: RuleOf can't be null on the right, because CanUse has already found the rule.
bool ToolRules::Impact(Match3BoosterType tool, SquarePos position) {
  return CanUse(tool, position) && RuleOf(tool)->strike(position);
}

// Does nothing if the square has no piece controller, so call it before the container is removed.
void ToolRules::RaiseDropDestroyed(SquarePos position) {
  if (DropCandyItemController* const piece = DropCandyItemContainerController::Instance->GetDropController(position))
    piece->DropTypeDestroyed();
}
