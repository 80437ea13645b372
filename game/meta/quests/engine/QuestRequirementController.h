#pragma once

#include "engine/objects/Ref.h"
#include "game/meta/quests/engine/RequirementBase.h"

class DataManager;

// Checks whether the requirements of quests are met. Only the types Level and Quest can be met. A required quest counts
// as done as soon as the saved record says that it is Finished.
class QuestRequirementController final : public Tracked, public IRequirementHandler {
 public:
  static void Describe(Description<QuestRequirementController>& type);

  bool IsReady() const override;
  bool CheckRequirement(const RequirementBase* requirement) const override;
  std::string ToString(const RequirementBase& /*requirement*/) const override { return {}; }

 private:
  bool IsSavedAsDone(int questId) const;

  Ref<DataManager> _dataManager;
};
