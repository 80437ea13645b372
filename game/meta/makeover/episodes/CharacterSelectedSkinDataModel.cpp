/*
 * Turns a saved choice into the slots it stands for. Choices form a tree: each option holds its
 * own slots and the options of the next column, so a later index has a meaning only below the
 * options chosen before it. The three layer functions walk down to different depths, and
 * GetStateDataOfGivenModel joins what they find. Returned pointers lead into the task, so they are
 * valid only while its choices exist unchanged.
 */
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"

namespace {

// Returns the slots of one option, or null if there is no such option. `indices` leads to it column by column: {2, 0}
// is the first colour of the third haircut.
const DataGetterFromSaveModel::Slots* SlotsOfOption(const ChoicesOfTask& task, std::initializer_list<int> indices) {
  const std::vector<CharacterChoices>* column = &task.SpineChoicesData;
  const DataGetterFromSaveModel::Slots* slots = nullptr;
  for (const int index : indices) {
    // One index outside its column makes the whole result null, even if the earlier ones led to an
    // option.
    if (index < 0 || index >= int(column->size())) return nullptr;
    slots = &(*column)[index].SpineSlotDetails;
    column = &(*column)[index].MyTaskChoices;
  }
  return slots;
}

}  // namespace

void ColumnChoice::Describe(Description<ColumnChoice>& type) {
  type.Field("Item1", &ColumnChoice::Item1).Field("Item2", &ColumnChoice::Item2);
}

void CharacterSelectedSkinDataModel::Describe(Description<CharacterSelectedSkinDataModel>& type) {
  type.Field("E_ID", &CharacterSelectedSkinDataModel::E_ID)
      .Field("T_ID", &CharacterSelectedSkinDataModel::T_ID)
      .Field("C1", &CharacterSelectedSkinDataModel::C1)
      .Field("C2", &CharacterSelectedSkinDataModel::C2)
      .Field("C3", &CharacterSelectedSkinDataModel::C3);
}

auto DataGetterFromSaveModel::TryGetFirstLayerData(const CharacterSelectedSkinDataModel& DataModel,
                                                   const ChoicesOfTask& Task) -> const Slots* {
  return SlotsOfOption(Task, {DataModel.C1});
}

auto DataGetterFromSaveModel::TryGetSecondLayerData(const CharacterSelectedSkinDataModel& DataModel,
                                                    const ChoicesOfTask& Task) -> const Slots* {
  return DataModel.C2.Item2 ? SlotsOfOption(Task, {DataModel.C1, DataModel.C2.Item1}) : nullptr;
}

auto DataGetterFromSaveModel::TryGetThirdLayerData(const CharacterSelectedSkinDataModel& DataModel,
                                                   const ChoicesOfTask& Task) -> const Slots* {
  // Tests only the flag of the third column. GetStateDataOfGivenModel stops at a closed second
  // column before it asks for the third.
  return DataModel.C3.Item2 ? SlotsOfOption(Task, {DataModel.C1, DataModel.C2.Item1, DataModel.C3.Item1}) : nullptr;
}

auto DataGetterFromSaveModel::GetStateDataOfGivenModel(const CharacterSelectedSkinDataModel& DataModel,
                                                       const ChoicesOfTask& Task, ChoicesOfTask::SlotType /*_SlotType*/)
    -> Slots {
  Slots all;
  // Slots of a later column come after those of an earlier one. With C1 = 2, C2 = {0, true} and C3
  // closed, the result is the slots of option 2, then those of option 0 below it. The slot type
  // has no effect.
  for (const auto layerOf : {TryGetFirstLayerData, TryGetSecondLayerData, TryGetThirdLayerData}) {
    const Slots* const layer = layerOf(DataModel, Task);
    if (!layer) break;
    all.insert(all.end(), layer->begin(), layer->end());
  }
  return all;
}
