#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// A type of quest.
struct ObjectiveBaseType {
  static void Describe(Description<ObjectiveBaseType>& type);

  ObjectiveBaseType() = default;
  ObjectiveBaseType(std::string type, int order) : Type(std::move(type)), Order(order) {}

  int Id = 0;
  std::string Type;
  // How many quests of this type may run at the same time.
  int Limit = 0;
  int Order = 0;
};

// All types of quests. Loaded from the collection "QuestTypes"; see Lookup::Collection.
struct ObjectiveTypeList {
  static void Describe(Description<ObjectiveTypeList>& type);

  const ObjectiveBaseType* GetObjectiveType(int typeId) const;
  // Returns 0 for an unknown type.
  int GetObjectiveTypeLimit(int typeId) const;

  std::vector<ObjectiveBaseType> ObjectiveTypes;
};

// A type of task; see TaskTypesEnum.
struct MyTaskType {
  static void Describe(Description<MyTaskType>& type);

  int Id = 0;
  std::string Name;
  bool HasGuidance = false;
  std::vector<std::string> ParameterTypes;
};

// All types of tasks. Loaded from the collection "TaskTypes".
struct TaskTypeList {
  static void Describe(Description<TaskTypeList>& type);

  const MyTaskType* FindTaskByTaskType(int tType) const;
  const MyTaskType* FindTaskByName(std::string_view tName) const;

  std::vector<MyTaskType> taskTypeList;
};
