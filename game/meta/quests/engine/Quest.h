#pragma once

#include "game/meta/quests/engine/MyTask.h"
#include "game/meta/quests/engine/QuestTypes.h"
#include "game/meta/quests/engine/RequirementBase.h"

struct AllObjectiveBase {
  static void Describe(::Description<AllObjectiveBase>& type);

  // Compares by Order. If these are equal, compares by Id.
  int CompareTo(const AllObjectiveBase* other) const;

  int Id = 0;
  int TypeId = 0;
  int Order = 0;
  std::string Name;
  std::string Description;
  SpritePath_XML Thumbnail;
  std::vector<MyTaskPtr> Tasks;
  std::vector<ExchangeDataBase> Rewards;
  // Set by the quest manager.
  Ref<IRequirementHandler> requirementController;
};

struct SerialQuestInfoData {
  static void Describe(Description<SerialQuestInfoData>& type);

  // The id of the quest's series, or 0 if it belongs to none.
  int Id = 0;
  // The quest's place in the series. The first quest has 1.
  int Index = 0;
};

struct QuestGiveInfo {
  static void Describe(Description<QuestGiveInfo>& type);

  int Id = 0;
  std::string AnimName;
};

// A quest as the content defines it. ActiveQuestData has the player's progress.
struct Quest : AllObjectiveBase {
  static void Describe(::Description<Quest>& type);

  bool IsSerialQuest() const { return SerialQuestInfo.Id > 0; }
  bool CheckIsAvailable() const { return AreRequirementsMet(requirementController); }
  bool AreRequirementsMet(const IRequirementHandler* handler) const;

  std::vector<RequirementBase> Requirements;
  SerialQuestInfoData SerialQuestInfo;
  QuestGiveInfo QuestGiverInfo;
  // Set by the quest manager. Empty if the content has no type with the quest's TypeId.
  std::optional<ObjectiveBaseType> Type;
  bool IsActive = false;
};
using QuestPtr = std::shared_ptr<Quest>;
