#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/MakeOverSceneViewType.h"

class CharacterSpinePlayableController;
class DirectSpinePlayDataSave;
class EpisodeSpineAllTaskDataController;
class MainTaskLockUnlockHandler;
class MakeOverRoomManager;
class MakeoverCharSpineDataLoader;
class MakeoverEpisodesSpinesController;
class MakeoverTaskProgressMaintaner;
class QuestTaskController;
class Signals;
class SpineTextureChange;
class SpinesViewHandler;
struct CharacterSelectedSkinDataModel;
struct CutsceneSignal;

// These two components do nothing. They only mark the objects of their views.
class MakeOverSalonManager final : public Component {};
class MakeOverDressUpManager final : public Component {};

// The root of an episode. Holds the episode's parts and switches between its three views. Each time it is enabled, it
// gives the room and the guest the look that the player has chosen.
class MakeoverEpisodeController final : public Component, public IMakeoverEpisodeViewSet {
 public:
  // The controller of the open episode.
  static inline Ref<MakeoverEpisodeController> Instance;

  static void Describe(Description<MakeoverEpisodeController>& type);

  using IMakeoverEpisodeViewSet::SetEpisodeView;
  void SetEpisodeView(MakeOverSceneViewType view) override;
  IMakeoverEpisodeViewSet* GetViewSetter() { return this; }
  MakeOverSceneViewType GetCurrentEpisodeView() const { return CurrentView; }
  bool IsSaloonActive() const;
  MakeOverRoomManager* makeoverRoomManager() const { return _roomManager; }
  // True while the episode is open and shows its saved look. This takes a moment after the opening.
  bool IsRestored() const { return isRestored; }

  const TaskIndex& GetAllSaloonTasksOfSpine() const { return AllMainTasksHolder->GetAllCharacterSaloonTask(); }
  const TaskIndex& GetAllDressUpTasksOfSpine() const { return AllMainTasksHolder->GetAllCharacterDressUpTask(); }
  const TaskIndex& GetAllDecorationsTasks() const { return AllMainTasksHolder->GetAllDecorationTask(); }
  TaskIndex GetChoiceSelectionSaloonTasksOfSpine() const;
  TaskIndex GetChoiceSelectionDressUpTasksOfSpine() const;
  TaskIndex GetChoiceSelectionDecorationsTasks() const;
  const MainTask* GetMainTaskByIndex(int item) const { return AllMainTasksHolder->GetMainTaskByIndex(item); }

  // Returns the id of the first task in which the player can choose something, or -1.
  int GetChoiceTaskId(const TaskIndex& TasksIndex) const;
  int GetSaloonChoiceTaskID() const { return GetChoiceTaskId(GetChoiceSelectionSaloonTasksOfSpine()); }
  int GetDressUpChoiceTaskID() const { return GetChoiceTaskId(GetChoiceSelectionDressUpTasksOfSpine()); }
  int GetDecorationChoiceTaskID() const { return GetChoiceTaskId(GetChoiceSelectionDecorationsTasks()); }
  void SetButtonState();

  void LoadSavedSpineStates();
  void LoadSavedMapStates();
  // These two dress the guest according to a task's choice. The first reads the choice from the local store, the second
  // from memory.
  void SetSavedSpineSlotDataToSpine(int EpisodeID, int MainTaskID);
  void SetSelectedSpineSlotDataToSpine(int EpisodeID, int MainTaskID);
  // Dresses the copy of a guest that a dialogue shows.
  void LoadSavedSpineStatesForChatCharacter(SpineTextureChange* spineTextureChange, int spineId);

  void SaveModelToDatabase(int MainTaskID, int EpisodeID) const;
  // Stores all choices, and calls KeepGuestPictureSoon.
  void SaveAllModelToDatabase() const;
  void SaveEpisodeSpineData() const;
  // Stores the choices, the guest's look, and which tasks the story has opened (MainTaskLockUnlockHandler). Things in
  // the room are stored as soon as they change.
  void StoreLook() const;
  // A little later, draws the guest's picture for lists again if the look has changed.
  void KeepGuestPictureSoon() const;
  // Draws the guest's picture now if it is due. Call this before the episode is left, or the picture may lack the
  // newest look.
  void KeepDueGuestPicture() const { duePicture.Complete(); }
  void SaveCurrentEpisodeSpineProgress() const;
  void DeleteCurrentEpisodeSavedData() const;
  // Does nothing. MyMapTaskController plays the tasks.
  void PlayTask() {}

  void OnEnabled() override;
  void OnDisabled() override;

  Ref<GameObject> salon;
  Ref<GameObject> dressUp;
  Ref<GameObject> room;
  Ref<GameObject> characterView;
  Ref<MakeOverSalonManager> _salonManager;
  Ref<MakeOverRoomManager> _roomManager;
  Ref<MakeOverDressUpManager> _dressUpManager;
  Ref<EpisodeAllMainTaskHolder> AllMainTasksHolder;
  Ref<EpisodeSpineAllTaskDataController> SpineDataController;
  Ref<MakeoverCharSpineDataLoader> SpineDataLoader;
  Ref<MakeoverEpisodesSpinesController> episodesSpinesController;
  Ref<CharacterSpinePlayableController> characterSpinePlayableController;
  Ref<SpinesViewHandler> spinesViewHandler;
  Ref<MakeoverTaskProgressMaintaner> makeoverTaskProgressMaintaner;
  Ref<DirectSpinePlayDataSave> directSpinePlayDataController;
  Ref<MainTaskLockUnlockHandler> mainTaskLockUnlockHandler;
  int EpisodeID = 0;
  MakeOverSceneViewType CurrentView = MakeOverSceneViewType::Salon;

 private:
  static constexpr float kRestoreDelay = 0.01f;

  void Restore();
  void CatchUpWithStory();
  void LoadSavedChoices(const TaskIndex& tasks);
  void Dress(const CharacterSelectedSkinDataModel* choice, int taskId);
  void OnCutscene(const CutsceneSignal& signal);

  Ref<Signals> signalBus;
  Ref<QuestTaskController> _extendedQuestManager;
  Tween restoring;
  mutable Tween duePicture;
  bool isRestored = false;
};
