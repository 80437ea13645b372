#pragma once

#include "game/meta/quests/engine/MyTask.h"
#include "game/meta/quests/engine/QuestTypes.h"
#include "game/meta/quests/engine/RequirementBase.h"

struct AllObjectiveBase {
  static void Describe(::Description<AllObjectiveBase>& type);

  // By Order, then by Id.
  int CompareTo(const AllObjectiveBase* other) const;

  int Id = 0;
  int TypeId = 0;
  int Order = 0;
  std::string Name;
  std::string Description;
  SpritePath_XML Thumbnail;
  std::vector<MyTaskPtr> Tasks;
  std::vector<ExchangeDataBase> Rewards;
  // Given by the quest manager.
  Ref<IRequirementHandler> requirementController;
};

struct SerialQuestInfoData {
  static void Describe(Description<SerialQuestInfoData>& type);

  // Of the series; 0 for none.
  int Id = 0;
  // From 1.
  int Index = 0;
};

struct QuestGiveInfo {
  static void Describe(Description<QuestGiveInfo>& type);

  int Id = 0;
  std::string AnimName;
};

// One authored quest.
struct Quest : AllObjectiveBase {
  static void Describe(::Description<Quest>& type);

  bool IsSerialQuest() const { return SerialQuestInfo.Id > 0; }
  bool CheckIsAvailable() const { return AreRequirementsMet(requirementController); }
  bool AreRequirementsMet(const IRequirementHandler* handler) const;

  std::vector<RequirementBase> Requirements;
  SerialQuestInfoData SerialQuestInfo;
  QuestGiveInfo QuestGiverInfo;
  // Given by the quest manager.
  std::optional<ObjectiveBaseType> Type;
  bool IsActive = false;
};
using QuestPtr = std::shared_ptr<Quest>;
