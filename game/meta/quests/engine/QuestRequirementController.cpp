/*
 * Checks requirements against saved data: the player's level in MyDB and the quests in the record
 * of MyQuestManager. It doesn't look at the manager's own lists, so progress counts only once it
 * is in the record.
 */
#include "game/meta/quests/engine/QuestRequirementController.h"

#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/meta/quests/engine/MyQuestManager.h"

void QuestRequirementController::Describe(Description<QuestRequirementController>& type) {
  type.Inject(&QuestRequirementController::_dataManager);
}

bool QuestRequirementController::IsReady() const { return _dataManager->IsReady(); }

bool QuestRequirementController::CheckRequirement(const RequirementBase* requirement) const {
  if (!requirement) return true;
  switch (requirement->Type) {
    case RequirementTypeEnum::Level: return MyDB::GetIntData(DBKeys::Level) >= requirement->Value;
    case RequirementTypeEnum::Quest: return IsSavedAsDone(requirement->Value);
    // An unknown type of requirement is never met, which keeps the quest from passing its check.
    default: return false;
  }
}

bool QuestRequirementController::IsSavedAsDone(int questId) const {
  const auto record = _dataManager->GetData<KovrinQuestsData>(MyQuestManager::kRecord);
  if (!record) return false;
  const std::string key = Concat(questId);
  const KovrinQuestItemData* const inPlay = record->Quests.Find(key);
  // A quest is done if it is listed as completed, or if it is still in play in the state Finished.
  // The record uses the id as text, so quest 12 has the key "12".
  return record->CompletedQuests.contains(key) || (inPlay && inPlay->QuestState == int(QuestStateTypeEnum::Finished));
}
