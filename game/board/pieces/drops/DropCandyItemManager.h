#pragma once

#include <memory>
#include <span>
#include <unordered_map>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "game/board/core/level/BoardRoles.h"

class Template;

// Puts pieces on squares and takes them off.
//
// A removal empties its square inside the call. `nearEnd` comes when the square may be refilled, `onComplete` when the
// piece is gone; where there is nothing to animate, both come at once. Locks and gravity are the caller's business.
class DropCandyItemManager final : public BoardManager<DropCandyItemManager>, public I_DropMaker {
 public:
  using TemplatePtr = std::shared_ptr<const Template>;

  static void Describe(Description<DropCandyItemManager>& type);
  static bool IsBlueCup(DropItemType type) { return type == DropItemType::BlueCup; }
  static bool IsPenguin(DropItemType type) { return type == DropItemType::Penguin; }
  static bool IsLeafAndTeddy(DropItemType type) { return type == DropItemType::LeafAndTeddy; }
  // The three kinds that leave the board at exits.
  static bool LeavesAtExit(DropItemType type) { return IsBlueCup(type) || IsPenguin(type) || IsLeafAndTeddy(type); }
  // A finger has come down on the square: a piece that no obstacle covers answers it.
  static void Tap(SquarePos position);

  void InitLevel(CandyLevelModelData& levelModel) override;

  // RandomDropColor draws a colour that completes no match, if there is one. None makes nothing.
  void CreateDropCandy(SquarePos position, DropItemType dropItemType, bool isStable);
  void CreateDropCandyModel(MyBoardItemSquareModel& square, DropItemType dropItemType, bool isStable) override;
  void CreateDropCandyObjectFromModel(SquarePos position);
  TemplatePtr GetDropCandyTemplate(DropItemType dropType) const;
  void SetDropCandyItemContainer(const MyBoardItemSquareModel& square, GameObject& dropObject);
  // The model stays.
  void DestroyDropCandyObj(const MyBoardItemSquareModel& square);

  // In place of the square's piece. The square is locked until `nearEnd`.
  void CreatePowerBoost(SquarePos position, DropItemType dropType, bool isFast, Callback<> nearEnd,
                        Callback<> onComplete);
  // Flies pieces into the square where a power-up is born.
  void MergeDropCandy(SquarePos from, SquarePos to, Callback<> onComplete);
  void MergeDropCandys(std::span<const SquarePos> fromPositions, SquarePos to, Callback<> onComplete);
  // For matches and exits; a piece under an obstacle stays.
  void RemoveDropCandy(SquarePos position, Callback<> nearEnd, Callback<> onComplete, bool triggerAround);
  void RemoveDropCandys(std::span<const SquarePos> positions, Callback<> nearEnd, Callback<> onComplete);

  // Destroying a piece takes its whole container. All these ways but the fruit's hit the four neighbours.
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

  // By square: called whenever a piece is made there. A new level forgets them.
  std::unordered_map<SquarePos, Callback<>> OnSpawnZone;

  // How these goals look in flight.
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
