/*
 * Puts a saved choice on a guest's skeleton in two layers: the slot actions of the chosen options
 * show or hide slots, then the slot details of the choice bring pictures and tints. Both public
 * loading methods first go through Remember, which keeps a copy of the choice. Paint and
 * PrintDataOf read that copy, so they depend on an earlier successful load. The guest in the
 * episode gets both layers, while the copy in a dialogue gets only the second.
 */
#include "game/meta/makeover/characters/MakeoverCharSpineDataLoader.h"

#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

REGISTER(MakeoverCharSpineDataLoader);

namespace {

std::vector<SpineSlotDetails> SlotsOfChoice(const CharacterSelectedSkinDataModel& choice, const ChoicesOfTask& task) {
  return DataGetterFromSaveModel::GetStateDataOfGivenModel(choice, task, ChoicesOfTask::SlotType::SpineSlot);
}

// Returns the chosen option of each open column, for example a haircut and its colour.
std::vector<const CharacterChoices*> ChosenOptions(const CharacterSelectedSkinDataModel& choice,
                                                   const ChoicesOfTask& task) {
  // C1 is used as an index directly, but C2 and C3 count only if their Item2 is set; otherwise -1
  // ends the walk. With C1 = 2, C2 = {1, true} and C3 = {0, false}, the result is option 2 of the
  // first column and option 1 of the column inside it.
  constexpr int kClosed = -1;
  std::vector<const CharacterChoices*> options;
  const std::vector<CharacterChoices>* column = &task.SpineChoicesData;
  for (const int index :
       {choice.C1, choice.C2.Item2 ? choice.C2.Item1 : kClosed, choice.C3.Item2 ? choice.C3.Item1 : kClosed}) {
    // Stops instead of skipping, because the next column lies inside the option chosen here. The
    // returned pointers lead into the task, so they are valid only as long as it is.
    if (index < 0 || index >= int(column->size())) break;
    options.push_back(&(*column)[index]);
    column = &options.back()->MyTaskChoices;
  }
  return options;
}

}  // namespace

void MakeoverCharSpineDataLoader::Describe(Description<MakeoverCharSpineDataLoader>& type) {
  type.Field("EpisodeController", &MakeoverCharSpineDataLoader::EpisodeController)
      .Field("TestMainTaskID", &MakeoverCharSpineDataLoader::TestMainTaskID)
      .Call("PrintDataOf", &MakeoverCharSpineDataLoader::PrintDataOf);
}

void MakeoverCharSpineDataLoader::OnCreated() {
  // A controller that was set in the data wins over the search among the objects above.
  if (!EpisodeController) EpisodeController = Object().GetAbove<MakeoverEpisodeController>();
}

void MakeoverCharSpineDataLoader::LoadDataOfGivenMainObject(const CharacterSelectedSkinDataModel* DataModel,
                                                            const ChoicesOfTask& Task) {
  // Remember comes first, so the choice is kept for PrintDataOf even if the task has no spine
  // choices and nothing is shown.
  if (!Remember(DataModel) || Task.SpineChoicesData.empty()) return;
  const int spineId = Task.SpinePlayData.SpineId;
  SpineTextureChange* const character = EpisodeController->spinesViewHandler->GetTargetSpine(spineId);
  if (!character) return;
  for (const CharacterChoices* const option : ChosenOptions(*DataModel, Task)) {
    for (const SpineSlotAction& action : option->SpineSlotActions) {
      character->ToggleAttachment(action.SlotName, action.State);
      // The last argument keeps the change in memory. It reaches the store with a later save of
      // this guest's slots.
      EpisodeController->episodesSpinesController->ChangeSpineSlotState(spineId, action.SlotName, action.State, false);
    }
  }
  Paint(*character, Task, false);
}

void MakeoverCharSpineDataLoader::LoadDataOfGivenMainObjectTOChatSpine(const CharacterSelectedSkinDataModel* DataModel,
                                                                       const ChoicesOfTask& Task,
                                                                       SpineTextureChange* spineTextureChange,
                                                                       int spineId) {
  // Here too the choice is remembered before the other checks, even if the spine ids differ.
  if (!Remember(DataModel) || !spineTextureChange || spineId != Task.SpinePlayData.SpineId) return;
  Paint(*spineTextureChange, Task, true);
}

bool MakeoverCharSpineDataLoader::Remember(const CharacterSelectedSkinDataModel* DataModel) {
  // A null model is logged and leaves the previous choice in place. The result tells callers to
  // stop, so that they don't paint that older choice.
  if (DataModel) {
    CurrentDataModel = *DataModel;
  } else {
    DebugClass::DebugErrorMessage("Data model is null");
  }
  return DataModel;
}

void MakeoverCharSpineDataLoader::Paint(SpineTextureChange& character, const ChoicesOfTask& Task,
                                        bool expectsPictures) const {
  // CurrentDataModel must hold a value here. Both callers make sure of it by returning when
  // Remember fails.
  for (const SpineSlotDetails& slot : SlotsOfChoice(*CurrentDataModel, Task)) {
    // Picture and tint are independent: a slot without a picture can still be tinted. A missing
    // picture is logged only if the caller expects one.
    if (slot.SlotSprite) character.ChangeTexture(slot.SlotName, slot.SlotSprite);
    if (!slot.SlotSprite && expectsPictures) DebugClass::DebugErrorMessage("Slot Sprite not Assigned");
    if (slot.IsColorChange) character.ChangeColor(slot.SlotName, slot.SlotColor);
  }
}

void MakeoverCharSpineDataLoader::PrintDataOf() const {
  const MainTask* const task = EpisodeController->AllMainTasksHolder->GetMainTaskByID(TestMainTaskID);
  if (!task || !CurrentDataModel) return;
  for (const SpineSlotDetails& slot : SlotsOfChoice(*CurrentDataModel, task->SpineTaskChoices)) {
    DebugClass::DebugErrorMessage(slot.SlotName, "<===>", slot.SlotSprite ? slot.SlotSprite->name : "");
  }
}
