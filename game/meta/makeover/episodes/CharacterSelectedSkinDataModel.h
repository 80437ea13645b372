#pragma once

#include <memory>
#include <vector>

#include "game/meta/makeover/episodes/MainTask.h"

// The second or third column of a choice: the option's index, and whether the column is open.
struct ColumnChoice {
  static void Describe(Description<ColumnChoice>& type);
  bool operator==(const ColumnChoice&) const = default;

  int Item1 = 0;
  bool Item2 = false;
};

// What the player chose in one task of one episode.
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

// The slots that a saved choice changes. A column that is closed, or whose index names no option, gives none.
class DataGetterFromSaveModel {
 public:
  using Slots = std::vector<SpineSlotDetails>;

  static const Slots* TryGetFirstLayerData(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task);
  static const Slots* TryGetSecondLayerData(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task);
  static const Slots* TryGetThirdLayerData(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task);
  // Column after column, up to the first that gives none.
  static Slots GetStateDataOfGivenModel(const CharacterSelectedSkinDataModel& DataModel, const ChoicesOfTask& Task,
                                        ChoicesOfTask::SlotType _SlotType = ChoicesOfTask::SlotType::SpineSlot);
};
