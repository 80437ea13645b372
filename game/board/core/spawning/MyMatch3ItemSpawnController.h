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

// Fills squares from outside: spawn squares with new items, portal exits with what leaves their entrance. Both are
// built on the square above and fall in.
class MyMatch3ItemSpawnController final : public BoardManager<MyMatch3ItemSpawnController> {
 public:
  static void Describe(Description<MyMatch3ItemSpawnController>& type);

  void Init(CandyLevelModelData& level);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void Clear() override;

  // Gravity has found the square empty. It is served until a spawn fails.
  void SpawnerAddRemovePos(SquarePos position);
  bool IsPositionIsSpawnPoint(SquarePos pos) const;
  // False when the square cannot take an item.
  bool SpawnAt(SquarePos position);
  void CreateContainerForSpawn(SquarePos Pos, bool isGenerator, DropItemType dropItemType,
                               std::span<const ObstacleItemType> obstacleItemTypes);
  void CreateGeneratorNow(const MyBoardItemSquareModel& square);
  Lock TurnOffAllSpawners(Owner owner);
  bool TurnOffCandySpawn() const { return !holds.IsFree(); }
  // Catches up, unless somebody still holds them off.
  void TurnOnAllSpawners();
  // From here on only plain colours come, all six alike.
  void SetCheckForAdditionalDropMode() { OtherAdditionalCandyDropMode = true; }
  // Nothing would replace a piece of that kind, and the level still needs winning.
  bool IsLimited_Drop(DropItemType dropType) const;

  void CreatePortal(const MyCandyPortalModel& portalModel);
  bool CanPassMatch3Portal(SquarePos Match3portalInPosition) const;
  // Sends the item of an entrance through, if it can pass.
  bool Activate_Portal(SquarePos Match3portalInPosition);
  void CreateContainerForPortalOut(SquarePos Pos, const DropCandyItemContainerModel& ItemContainerModel);
  bool IsMatch3PortalInPoint(SquarePos pos) const { return Match3GameplayPortalInDict.contains(pos); }
  bool IsMatch3PortalOutPoint(SquarePos pos) const { return Match3GameplayPortalOutDict.contains(pos); }
  // The portal's other end; there must be such a portal.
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
