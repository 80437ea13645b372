#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"

class MakeoverEpisodeController;

// The player's choices in one episode. They change in memory, and reach the store only by the two Save operations.
class EpisodeSpineAllTaskDataController final : public Component {
 public:
  static constexpr char EpisodePrefix[] = "E_";
  static constexpr char TaskPrefix[] = "_T_";

  // The controller of the open episode.
  static inline Ref<EpisodeSpineAllTaskDataController> Instance;

  static void Describe(Description<EpisodeSpineAllTaskDataController>& type);
  static std::string GetSaveKey(int EpisodeID, int MainTaskID);
  // None when nothing readable is stored.
  static SavedChoicePtr LoadModelFromDatabase(int EpisodeID, int MainTaskID);

  // The record in memory, made if need be; the store is not asked. That of task -1 is not kept.
  SavedChoicePtr GetDataModelFor(int EpisodeID, int MainTaskID);
  void AddOrUpdateCharacterSelectedSkinData(SavedChoicePtr DataModel, const Callback<>& callback = {});
  // Takes the stored records of these tasks into memory, and gives them.
  std::vector<SavedChoicePtr> LoadAllSavedModel(int EpisodeID, const TaskIndex& keyValuePairs,
                                                const std::function<const MainTask*(int)>& GetMainTaskByIndex);
  const std::vector<SavedChoicePtr>& GetAllLoadedModel() const { return AllMainTaskSelectedScrollSkinData; }

  // The task comes first here.
  void SaveModelToDatabase(int MainTaskID, int EpisodeID) const;
  void SaveAllModelToDatabase() const;
  // From the store; memory keeps them.
  void DeleteAllLoadedData() const;

  void OnCreated() override;
  void OnEnabled() override { Instance = this; }

  Ref<MakeoverEpisodeController> EpisodeController;

 private:
  SavedChoicePtr FindLoaded(int episode, int task) const;
  void TakeRestoredChoices();

  std::vector<SavedChoicePtr> AllMainTaskSelectedScrollSkinData;
};
