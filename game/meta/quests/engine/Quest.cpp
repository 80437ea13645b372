/*
 * Describes how quests are read from the content, orders them, and checks whether their
 * requirements are met. The fields that the quest manager sets, such as Type and
 * requirementController, are not described here, so they don't come from the content.
 */
#include "game/meta/quests/engine/Quest.h"

#include "game/meta/quests/engine/Comparison.h"

void AllObjectiveBase::Describe(::Description<AllObjectiveBase>& type) {
  type.Field("Id", &AllObjectiveBase::Id)
      .Field("TypeId", &AllObjectiveBase::TypeId)
      .Field("Order", &AllObjectiveBase::Order)
      .Field("Name", &AllObjectiveBase::Name)
      .Field("Description", &AllObjectiveBase::Description)
      .Field("Thumbnail", &AllObjectiveBase::Thumbnail)
      .Field("Tasks", &AllObjectiveBase::Tasks)
      .Field("Rewards", &AllObjectiveBase::Rewards);
}

int AllObjectiveBase::CompareTo(const AllObjectiveBase* other) const {
  // Order 2 with Id 5 comes before Order 2 with Id 8. Null comes before any objective.
  return other ? CompareKeys(std::pair(Order, Id), std::pair(other->Order, other->Id)) : 1;
}

void SerialQuestInfoData::Describe(Description<SerialQuestInfoData>& type) {
  type.Field("Id", &SerialQuestInfoData::Id).Field("Index", &SerialQuestInfoData::Index);
}

void QuestGiveInfo::Describe(Description<QuestGiveInfo>& type) {
  type.Field("Id", &QuestGiveInfo::Id).Field("AnimName", &QuestGiveInfo::AnimName);
}

void Quest::Describe(::Description<Quest>& type) {
  type.Base<AllObjectiveBase>()
      .Field("Requirements", &Quest::Requirements)
      .Field("SerialQuestInfo", &Quest::SerialQuestInfo)
      .Field("QuestGiverInfo", &Quest::QuestGiverInfo)
      .Field("IsActive", &Quest::IsActive);
}

// All requirements must hold, and the check stops at the first that doesn't. A quest without
// requirements passes even if the handler is null; with at least one requirement, a null handler
// means false.
bool Quest::AreRequirementsMet(const IRequirementHandler* handler) const {
  return std::ranges::all_of(Requirements, [&](const RequirementBase& requirement) {
    return handler && handler->CheckRequirement(&requirement);
  });
}
