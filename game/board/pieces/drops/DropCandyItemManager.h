#pragma once

#include <memory>
#include <span>
#include <unordered_map>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "game/board/core/level/BoardRoles.h"

class Template;

// Puts pieces on squares and removes them.
//
// A removal empties the square at once. `nearEnd` is called when the square may be refilled, and `onComplete` when the
// piece has disappeared. If there is nothing to animate, both are called at once. The caller must lock the squares and
// refill them.
class DropCandyItemManager final : public BoardManager<DropCandyItemManager>, public I_DropMaker {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  static void Describe(Description<DropCandyItemManager>& type);
  static bool IsBlueCup(DropItemType type) { return type == DropItemType::BlueCup; }
  static bool IsPenguin(DropItemType type) { return type == DropItemType::Penguin; }
  static bool IsLeafAndTeddy(DropItemType type) { return type == DropItemType::LeafAndTeddy; }
  // True for the three kinds that leave the board through exits.
  static bool LeavesAtExit(DropItemType type) { return IsBlueCup(type) || IsPenguin(type) || IsLeafAndTeddy(type); }
  // Called when the player touches the square. The piece reacts if no obstacle covers it.
  static void Tap(SquarePos position);

  void InitLevel(CandyLevelModelData& levelModel) override;

  // Creates a piece with its model and its object; the next two create only one of them. RandomDropColor stands for any
  // colour, if possible one that completes no match. None creates nothing.
  void CreateDropCandy(SquarePos position, DropItemType dropItemType, bool isStable);
  void CreateDropCandyModel(MyBoardItemSquareModel& square, DropItemType dropItemType, bool isStable) override;
  void CreateDropCandyObjectFromModel(SquarePos position);
  TemplatePtr GetDropCandyTemplate(DropItemType dropType) const;
  void SetDropCandyItemContainer(const MyBoardItemSquareModel& square, GameObject& dropObject);
  // Returns the piece's object to the pool, but keeps the model.
  void DestroyDropCandyObj(const MyBoardItemSquareModel& square);

  // Replaces the square's piece by a power-up. Locks the square until `nearEnd` is called.
  void CreatePowerBoost(SquarePos position, DropItemType dropType, bool isFast, Callback<> nearEnd,
                        Callback<> onComplete);
  // Lets pieces slide to the square `to`, where a power-up is made.
  void MergeDropCandy(SquarePos from, SquarePos to, Callback<> onComplete);
  void MergeDropCandys(std::span<const SquarePos> fromPositions, SquarePos to, Callback<> onComplete);
  // Removes a piece that has matched or reached an exit. A piece under an obstacle stays.
  void RemoveDropCandy(SquarePos position, Callback<> nearEnd, Callback<> onComplete, bool triggerAround);
  void RemoveDropCandys(std::span<const SquarePos> positions, Callback<> nearEnd, Callback<> onComplete);

  // The next functions remove the square's whole container, not only the piece. All but DestroyPinkFruit also hit the
  // four neighbours.
  void DestroyPinkFruit(SquarePos position, Callback<> nearEnd, Callback<GameObject&> onStartTween,
                        Callback<> onComplete);
  void DestroyDropByPowerBoost(SquarePos position, Callback<> nearEnd, Callback<> onComplete);
  void DestroyDropByRocket(MyBoardItemSquareModel& squareModelToRemove, int diffCol, int diffRow, Callback<> nearEnd,
                           Callback<> onComplete);
  void DestroyDropCandyByBomb(int stage, SquarePos bombPosition, SquarePos position, Callback<> nearEnd,
                              Callback<> onComplete);
  void DestroyDropByMultiColorBooster(SquarePos position, Callback<> nearEnd, Callback<> onComplete);
  void DestroyDropByMultiColorBoosterMultiColorBooster(SquarePos comboPosition, SquarePos position, Callback<> nearEnd,
                                                       Callback<> onComplete);

  // For each square, a callback that runs whenever a piece is created there. A new level clears the map.
  std::unordered_map<SquarePos, Callback<>> OnSpawnZone;

  // The pictures of fruit and creams while they fly to their goal.
  SpritePtr PinkFruitTweenSprite;
  SpritePtr WhiteCreamTweenSprite;
  SpritePtr YellowCreamTweenSprite;
  TemplatePtr PinkFruitTemplate;
  TemplatePtr dropBombTemplate;
  TemplatePtr dropRocketTemplate;
  TemplatePtr dropMultiColorBoosterTemplate;
  TemplatePtr dropPropellerTemplate;
  TemplatePtr dropDoublePropellerTemplate;
  TemplatePtr dropColorTemplate;
  TemplatePtr BlueCupTemplate;
  TemplatePtr PenguinTemplate;
  TemplatePtr LeafAndTeddyTemplate;
  TemplatePtr BalloonTemplate;
  TemplatePtr BoomerangTemplate;

 private:
  double lastPowerBoostSpawnTime = -1;
};
