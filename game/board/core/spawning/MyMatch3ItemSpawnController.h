#pragma once

#include <memory>
#include <set>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/objects/Lock.h"
#include "engine/time/Routine.h"
#include "game/board/core/data/MyBoardItemSquareData.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/level/CandyLevelModelData.h"

class Match3SpawnGeneratHandler;
class MyCandyPortalController;
class Template;

// Fills squares from outside: spawn squares with new items, and the exits of portals with the items that enter the
// portal. All of them appear on the square above and fall in.
class MyMatch3ItemSpawnController final : public BoardManager<MyMatch3ItemSpawnController> {
 public:
  static void Describe(Description<MyMatch3ItemSpawnController>& type);

  void Init(CandyLevelModelData& level);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void Clear() override;

  // Call this when a spawn square or a portal's exit is empty. Makes items for the spawn square until that fails, or
  // sends the item at the portal's entrance through.
  void SpawnerAddRemovePos(SquarePos position);
  bool IsPositionIsSpawnPoint(SquarePos pos) const;
  // Makes an item for the spawn square. Returns false if the square can't take one.
  bool SpawnAt(SquarePos position);
  void CreateContainerForSpawn(SquarePos Pos, bool isGenerator, DropItemType dropItemType,
                               std::span<const ObstacleItemType> obstacleItemTypes);
  void CreateGeneratorNow(const MyBoardItemSquareModel& square);
  Lock TurnOffAllSpawners(Owner owner);
  bool TurnOffCandySpawn() const { return !holds.IsFree(); }
  // Fills the empty spawn squares again. Does nothing while somebody still holds the lock of TurnOffAllSpawners.
  void TurnOnAllSpawners();
  // From now on only plain candies are made, and all six colours are equally likely.
  void SetCheckForAdditionalDropMode() { OtherAdditionalCandyDropMode = true; }
  // True if no spawner makes this kind, so that a removed piece of it would not be replaced. Always false once the
  // level is won.
  bool IsLimited_Drop(DropItemType dropType) const;

  void CreatePortal(const MyCandyPortalModel& portalModel);
  bool CanPassMatch3Portal(SquarePos Match3portalInPosition) const;
  // Sends the item at the portal's entrance through. Returns false if it can't pass.
  bool Activate_Portal(SquarePos Match3portalInPosition);
  void CreateContainerForPortalOut(SquarePos Pos, const DropCandyItemContainerModel& ItemContainerModel);
  bool IsMatch3PortalInPoint(SquarePos pos) const { return Match3GameplayPortalInDict.contains(pos); }
  bool IsMatch3PortalOutPoint(SquarePos pos) const { return Match3GameplayPortalOutDict.contains(pos); }
  // The first returns the entrance of the portal whose exit is `pos`, the second the exit of the portal whose entrance
  // is `pos`. Both throw if there is no such portal.
  SquarePos GetMatch3PortalInPointOf(SquarePos pos) const { return Match3GameplayPortalOutDict.at(pos).otherEnd; }
  SquarePos GetPortalOutPointOf(SquarePos pos) const { return Match3GameplayPortalInDict.at(pos).otherEnd; }

  float spawningDelay = 0.175f;
  std::shared_ptr<const Template> TemplateOfGenerator;
  Ref<GameObject> TransformRootOfGenerator;
  std::shared_ptr<const Template> CandyportalTemplate;
  Ref<GameObject> CandyportalTransformRoot;
  LockSet holds{"spawners", LockSet::Counted};
  bool OtherAdditionalCandyDropMode = false;

 private:
  struct PortalEnd {
    SquarePos otherEnd;
    Ref<MyCandyPortalController> controller;
  };

  Routine SpawnRoutine(SquarePos position);
  CandySpawnPatternItem ChooseItem(CandySpawnPatternModel* pattern) const;
  CandySpawnPatternItem WithinLimits(CandySpawnPatternItem item) const;
  DropItemType DrawDrop() const;
  MyCandyPortalController* CreatePortalEnd(const MyCandyPortalModel& portalModel, bool isIn);
  void StopSpawnRoutines();

  Ref<CandyLevelModelData> currentLevel;
  std::vector<SquarePos> CandyspawningPoints;
  std::unordered_map<SquarePos, Running> CandyspawnRoutines;
  std::unordered_map<SquarePos, PortalEnd> Match3GameplayPortalInDict;
  std::unordered_map<SquarePos, PortalEnd> Match3GameplayPortalOutDict;
  std::unordered_map<SquarePos, Ref<Match3SpawnGeneratHandler>> Match3GamplaygeneratorObjects;
  std::set<DropItemType> dropTypeLimitMapHash;
};
