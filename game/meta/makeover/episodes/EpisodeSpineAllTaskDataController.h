#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"

class MakeoverEpisodeController;

// Holds what the player has chosen in an episode. Changes stay in memory until one of the two Save functions is called.
class EpisodeSpineAllTaskDataController final : public Component {
 public:
  static constexpr char EpisodePrefix[] = "E_";
  static constexpr char TaskPrefix[] = "_T_";

  // The controller of the open episode.
  static inline Ref<EpisodeSpineAllTaskDataController> Instance;

  static void Describe(Description<EpisodeSpineAllTaskDataController>& type);
  static std::string GetSaveKey(int EpisodeID, int MainTaskID);
  // Returns null if nothing readable is stored.
  static SavedChoicePtr LoadModelFromDatabase(int EpisodeID, int MainTaskID);

  // Returns the task's choice from memory. If there is none, makes a new one and remembers it, without reading the
  // local store. The task id -1 means "no task": its choice isn't remembered.
  SavedChoicePtr GetDataModelFor(int EpisodeID, int MainTaskID);
  void AddOrUpdateCharacterSelectedSkinData(SavedChoicePtr DataModel, const Callback<>& callback = {});
  // Reads the stored choices of these tasks into memory, and returns them.
  std::vector<SavedChoicePtr> LoadAllSavedModel(int EpisodeID, const TaskIndex& keyValuePairs,
                                                const std::function<const MainTask*(int)>& GetMainTaskByIndex);
  const std::vector<SavedChoicePtr>& GetAllLoadedModel() const { return AllMainTaskSelectedScrollSkinData; }

  // Unlike elsewhere in this class, the task's id comes first and the episode's second.
  void SaveModelToDatabase(int MainTaskID, int EpisodeID) const;
  void SaveAllModelToDatabase() const;
  // Deletes the choices from the local store, but not from memory.
  void DeleteAllLoadedData() const;

  void OnCreated() override;
  void OnEnabled() override { Instance = this; }

  Ref<MakeoverEpisodeController> EpisodeController;

 private:
  SavedChoicePtr FindLoaded(int episode, int task) const;
  void TakeRestoredChoices();

  std::vector<SavedChoicePtr> AllMainTaskSelectedScrollSkinData;
};
