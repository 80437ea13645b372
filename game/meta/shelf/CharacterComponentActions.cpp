/*
 * Turns finished quests into stored keys, and the stored keys into performed or reverted actions.
 * When the component is created, the keys are first brought up to date from the quest list and
 * then applied to the listed objects. Each cutscene start applies the keys again, without looking
 * at the quests. The two data lists are linked only by `ObjectName`: one decides whether the key
 * exists, the other holds the actions that follow from it.
 */
#include "game/meta/shelf/CharacterComponentActions.h"

#include <set>

#include "engine/inject/Signals.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/shelf/CharacterActions.h"
#include "game/meta/shelf/CharacterItemsInterector.h"

REGISTER(CharacterComponentActions);

void CharacterComponentActions::CharacterActivityObjects::Describe(Description<CharacterActivityObjects>& type) {
  type.Field("ObjectName", &CharacterActivityObjects::ObjectName)
      .Field("ObjectActionsToPerform", &CharacterActivityObjects::ObjectActionsToPerform);
}

void CharacterComponentActions::CharacterPerformCancelActionData::Describe(
    Description<CharacterPerformCancelActionData>& type) {
  using Self = CharacterPerformCancelActionData;
  type.Field("ObjectName", &Self::ObjectName)
      .Field("ActionPerformCharacterTaskNo", &Self::ActionPerformCharacterTaskNo)
      .Field("ActionCancelCharacterTaskNo", &Self::ActionCancelCharacterTaskNo);
}

void CharacterComponentActions::Describe(Description<CharacterComponentActions>& type) {
  using Self = CharacterComponentActions;
  type.Inject(&Self::_signalBus)
      .InjectOptional(&Self::_questManager)
      .Field("MyActivityObjects", &Self::MyActivityObjects)
      .Field("characterPerformCancelDatas", &Self::characterPerformCancelDatas);
}

void CharacterComponentActions::OnCreated() {
  // Has to run before the actions below, because they look only at the stored keys.
  CheckCharaterPerformOrCancelAction();
  _signalBus->Subscribe<CutsceneSignal>(this, [this](const CutsceneSignal& signal) {
    if (signal.IsStarted) PerFormActionToAllObjects();
  });
  PerFormActionToAllObjects();
}

// For example, the object "Hat" of a character called "Anna(Clone)" gets the key "AnnaHat_Tasks".
std::string CharacterComponentActions::KeyOf(const std::string& objectName) const {
  return CharacterNameOf(Object()) + objectName + "_Tasks";
}

void CharacterComponentActions::CheckCharaterPerformOrCancelAction() {
  // Without a quest manager the flag stays false and the stored keys stay as they are, so a later
  // call can still do the work.
  if (!_questManager || std::exchange(checkOnceOnly, true)) return;
  std::set<int> done;
  for (const ActiveQuestPtr& quest : _questManager->activeQuestCollection->GetActiveQuests()) {
    if (quest->IsCompleted() || quest->IsEndedCompletely()) done.insert(quest->Id);
  }
  for (const CharacterPerformCancelActionData& entry : characterPerformCancelDatas) {
    // With the quests 5 and 9, for example, the key is stored while 5 is done and 9 is not, and
    // deleted in all other cases. If two entries have the same object name, the later one decides.
    if (done.contains(entry.ActionPerformCharacterTaskNo) && !done.contains(entry.ActionCancelCharacterTaskNo)) {
      SPrefs::SetString(KeyOf(entry.ObjectName), entry.ObjectName);
    } else {
      SPrefs::DeleteKey(KeyOf(entry.ObjectName));
    }
  }
}

void CharacterComponentActions::PerFormActionToAllObjects() {
  for (const CharacterActivityObjects& entry : MyActivityObjects) {
    // Only the existence of the key counts, not its value. An object without a key has its actions
    // reverted, even if they were never performed.
    const bool isOn = SPrefs::HasKey(KeyOf(entry.ObjectName));
    for (const Ref<BaseCharacterAction>& action : entry.ObjectActionsToPerform) {
      if (action) isOn ? action->PerformAction() : action->RevertAction();
    }
  }
}
