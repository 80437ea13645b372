#pragma once

#include <memory>
#include <vector>

#include "game/meta/makeover/episodes/MainTask.h"

// What is chosen in the second or third column. `Item1` is the option's index, and `Item2` is true if the column is
// open.
struct ColumnChoice {
  static void Describe(Description<ColumnChoice>& type);
  bool operator==(const ColumnChoice&) const = default;

  int Item1 = 0;
  bool Item2 = false;
};

// What the player chose in the task `T_ID` of the episode `E_ID`. `C1` is the option's index in the first column.
struct CharacterSelectedSkinDataModel {
  static void Describe(Description<CharacterSelectedSkinDataModel>& type);
  bool operator==(const CharacterSelectedSkinDataModel&) const = default;

  int E_ID = 0;
  int T_ID = 0;
  int C1 = 0;
  ColumnChoice C2;
  ColumnChoice C3;
};
using MapSelectedSkinDataModel = CharacterSelectedSkinDataModel;
using SavedChoicePtr = std::shared_ptr<CharacterSelectedSkinDataModel>;

// Finds the slots that a saved choice changes. The result is null if the column is closed, or has no option with the
// saved index.
class DataGetterFromSaveModel {
 public:
  using Slots = std::vector<SpineSlotDetails>;

  static const Slots* TryGetFirstLayerData(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task);
  static const Slots* TryGetSecondLayerData(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task);
  static const Slots* TryGetThirdLayerData(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task);
  // Returns the slots of all columns together, up to the first column for which there are none.
  static Slots GetStateDataOfGivenModel(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task,
                                        ChoicesOfTask::SlotType _SlotType = ChoicesOfTask::SlotType::SpineSlot);
};
