#pragma once

#include <memory>
#include <span>
#include <unordered_map>

#include "engine/objects/Ordered.h"
#include "game/board/blocks/kulfi/ChocoKulfiItem.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

class BoardCandyObstacleItemController;
class Template;

// Manages the ice on the floor and the lollies under it. This ice is the last layer of a square that a hit can reach. A
// lolly is free when none of its squares has ice.
class MyChocoKulfiManager final : public BoardManager<MyChocoKulfiManager>, public I_FloorIce {
 public:
  using Kulfis = OrderedMap<ChocoKulfiPtr, Ref<GameObject>>;

  static void Describe(Description<MyChocoKulfiManager>& type);

  void InitLevel(CandyLevelModelData& level) override;
  void Clear() override;
  std::string StatusOf(const SquarePos& square) const override;

  // Only builds the model of a lolly, for the level's model. InitLevel puts the lolly on the board.
  ChocoKulfiPtr CreateChocoKulfiItem(SquarePos position, ChocoKulfiEnum type) override;
  // Puts a lolly on the board. If it would overlap another one, only logs an error.
  void CreateChocoKulfi(SquarePos basePosition, ChocoKulfiEnum type);
  ChocoKulfiPtr GetChocoKulfi(SquarePos position) const;
  bool ContainsChocoKulfi(SquarePos position) const { return ChocoKulfisByPosition.contains(position); }
  const Kulfis& GetChocoKulfis() const { return ChocoKulfis; }
  // Shows or hides the lolly that lies on this square. It is hidden only if each of its squares is covered by thick
  // ice, a block, or an obstacle that hides lollies.
  void CheckChocoKulfiView(SquarePos position);
  // Collects all lollies that have no ice left on their squares.
  void CheckChocoKulfis();

  void CreateIceObstacleModel(MyBoardItemSquareModel& square, ObstacleItemType type) override;
  void CreateIceObstacleObjectsFromModel(SquarePos position);
  // These three return null if the square has no ice. While ice breaks, its model is already gone, but its object is
  // still there.
  ObstacleModelPtr GetIceObstacle(SquarePos position) const;
  GameObject* GetIceObstacleObject(SquarePos position) const;
  BoardCandyObstacleItemController* GetIceObstacleController(SquarePos position) const;
  void RemoveIceObstacle(SquarePos position) { iceObstacleModels.erase(position); }
  // Only removes the ice's object from the list. The caller returns it to the pool.
  void RemoveIceObstacleObject(SquarePos position) { iceObstacleObjects.erase(position); }
  TriggeredCandyResultEnum DecreaseIceDurability(SquarePos position, TriggeredSourceType source, int sourceId,
                                                 DropItemType sourceType);
  // Changes the type of the ice on this square. Does nothing if the square has no ice.
  void ReplaceIce(SquarePos position, ObstacleItemType type);
  void HideIce(SquarePos position) { SetIceShown(position, false); }
  void ShowIce(SquarePos position) { SetIceShown(position, true); }

  // After LockIce, a bucket lays no ice on the square. Locks are counted, so call UnlockIce once for each LockIce.
  void LockIce(SquarePos position) { ++iceLocks[position]; }
  void UnlockIce(SquarePos position);
  void LockIces(std::span<const SquarePos> positions);
  void UnlockIces(std::span<const SquarePos> positions);
  bool IsIceLocked(SquarePos position) const { return iceLocks.contains(position); }

  Ref<GameObject> ChocoKulfiRoot;
  std::shared_ptr<const Template> ChocoKulfiTemplate;
  std::shared_ptr<const Template> iceTemplate;
  std::unordered_map<SquarePos, ChocoKulfiPtr> ChocoKulfisByPosition;
  Kulfis ChocoKulfis;
  std::unordered_map<SquarePos, ObstacleModelPtr> iceObstacleModels;
  std::unordered_map<SquarePos, Ref<BoardCandyObstacleItemController>> iceObstacleObjects;

 private:
  void SetIceShown(SquarePos position, bool shown);
  bool IsCovered(SquarePos cell) const;
  void Collect(const ChocoKulfiPtr& kulfi);

  std::unordered_map<SquarePos, int> iceLocks;
};
