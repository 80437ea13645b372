/*
 * Describes quest types and task types field by field for the content loader, and finds single
 * entries by id or name. Each lookup goes through Lookup::First, which gets the list, the wanted
 * key and the member to compare with. If two entries share a key, the first one is used.
 */
#include "game/meta/quests/engine/QuestTypes.h"

#include "engine/objects/Description.h"
#include "game/meta/quests/engine/Lookup.h"

CHECK_CONTENT("collections/QuestTypes", ObjectiveTypeList);
CHECK_CONTENT("collections/TaskTypes", TaskTypeList);

void ObjectiveBaseType::Describe(Description<ObjectiveBaseType>& type) {
  type.Field("Id", &ObjectiveBaseType::Id)
      .Field("Type", &ObjectiveBaseType::Type)
      .Field("Limit", &ObjectiveBaseType::Limit)
      .Field("Order", &ObjectiveBaseType::Order);
}

void ObjectiveTypeList::Describe(Description<ObjectiveTypeList>& type) {
  type.Field("ObjectiveTypes", &ObjectiveTypeList::ObjectiveTypes);
}

// The result may be null, so callers must check it, as GetObjectiveTypeLimit does.
const ObjectiveBaseType* ObjectiveTypeList::GetObjectiveType(int typeId) const {
  return Lookup::First(ObjectiveTypes, typeId, &ObjectiveBaseType::Id);
}

// An unknown type gives the same 0 as a known type whose Limit was left at its default, so callers
// who must tell them apart need GetObjectiveType.
int ObjectiveTypeList::GetObjectiveTypeLimit(int typeId) const {
  const ObjectiveBaseType* const type = GetObjectiveType(typeId);
  return type ? type->Limit : 0;
}

void MyTaskType::Describe(Description<MyTaskType>& type) {
  type.Field("Id", &MyTaskType::Id)
      .Field("Name", &MyTaskType::Name)
      .Field("HasGuidance", &MyTaskType::HasGuidance)
      .Field("ParameterTypes", &MyTaskType::ParameterTypes);
}

void TaskTypeList::Describe(Description<TaskTypeList>& type) {
  type.Field("taskTypeList", &TaskTypeList::taskTypeList);
}

const MyTaskType* TaskTypeList::FindTaskByTaskType(int tType) const {
  return Lookup::First(taskTypeList, tType, &MyTaskType::Id);
}

const MyTaskType* TaskTypeList::FindTaskByName(std::string_view tName) const {
  return Lookup::First(taskTypeList, tName, &MyTaskType::Name);
}
