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

// The ice on the floor and the lollies under it. Ice is the last layer of a square that a hit can reach; a lolly is
// free when none of its squares has any left.
class MyChocoKulfiManager final : public BoardManager<MyChocoKulfiManager>, public I_FloorIce {
 public:
  using Kulfis = OrderedMap<ChocoKulfiPtr, Ref<GameObject>>;

  static void Describe(Description<MyChocoKulfiManager>& type);

  void InitLevel(CandyLevelModelData& level) override;
  void Clear() override;
  std::string StatusOf(const SquarePos& square) const override;

  // For the level's model: it only says what is to lie where.
  ChocoKulfiPtr CreateChocoKulfiItem(SquarePos position, ChocoKulfiEnum type) override;
  // One that would lie on another is logged and left out.
  void CreateChocoKulfi(SquarePos basePosition, ChocoKulfiEnum type);
  ChocoKulfiPtr GetChocoKulfi(SquarePos position) const;
  bool ContainsChocoKulfi(SquarePos position) const { return ChocoKulfisByPosition.contains(position); }
  const Kulfis& GetChocoKulfis() const { return ChocoKulfis; }
  // Shows the lolly on that square, unless all its squares are covered.
  void CheckChocoKulfiView(SquarePos position);
  // Collects every lolly that has no ice left.
  void CheckChocoKulfis();

  void CreateIceObstacleModel(MyBoardItemSquareModel& square, ObstacleItemType type) override;
  void CreateIceObstacleObjectsFromModel(SquarePos position);
  // Each gives none where there is none. The object outlives the model while the ice breaks.
  ObstacleModelPtr GetIceObstacle(SquarePos position) const;
  GameObject* GetIceObstacleObject(SquarePos position) const;
  BoardCandyObstacleItemController* GetIceObstacleController(SquarePos position) const;
  void RemoveIceObstacle(SquarePos position) { iceObstacleModels.erase(position); }
  // The caller gives the object back to the pool.
  void RemoveIceObstacleObject(SquarePos position) { iceObstacleObjects.erase(position); }
  TriggeredCandyResultEnum DecreaseIceDurability(SquarePos position, TriggeredSourceType source, int sourceId,
                                                 DropItemType sourceType);
  // On a square that has an ice object.
  void ReplaceIce(SquarePos position, ObstacleItemType type);
  void HideIce(SquarePos position) { SetIceShown(position, false); }
  void ShowIce(SquarePos position) { SetIceShown(position, true); }

  // Counted. A bucket lays no ice on a locked square.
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
