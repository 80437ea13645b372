#pragma once

#include "engine/objects/Ref.h"
#include "game/meta/quests/engine/RequirementBase.h"

class DataManager;

// Only requirements of the types Level and Quest ever hold. A quest counts from the moment it is saved as finished.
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
