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

// The two managers only mark their views.
class MakeOverSalonManager final : public Component {};
class MakeOverDressUpManager final : public Component {};

// The root of an episode. It knows the episode's parts, switches its three views, and gives room and guest the look
// that the player left them in, each time it is enabled.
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
  // The episode is open, and its saved look is on it; that takes a moment after the opening.
  bool IsRestored() const { return isRestored; }

  const TaskIndex& GetAllSaloonTasksOfSpine() const { return AllMainTasksHolder->GetAllCharacterSaloonTask(); }
  const TaskIndex& GetAllDressUpTasksOfSpine() const { return AllMainTasksHolder->GetAllCharacterDressUpTask(); }
  const TaskIndex& GetAllDecorationsTasks() const { return AllMainTasksHolder->GetAllDecorationTask(); }
  TaskIndex GetChoiceSelectionSaloonTasksOfSpine() const;
  TaskIndex GetChoiceSelectionDressUpTasksOfSpine() const;
  TaskIndex GetChoiceSelectionDecorationsTasks() const;
  const MainTask* GetMainTaskByIndex(int item) const { return AllMainTasksHolder->GetMainTaskByIndex(item); }

  // The first task that is open for choosing, or -1.
  int GetChoiceTaskId(const TaskIndex& TasksIndex) const;
  int GetSaloonChoiceTaskID() const { return GetChoiceTaskId(GetChoiceSelectionSaloonTasksOfSpine()); }
  int GetDressUpChoiceTaskID() const { return GetChoiceTaskId(GetChoiceSelectionDressUpTasksOfSpine()); }
  int GetDecorationChoiceTaskID() const { return GetChoiceTaskId(GetChoiceSelectionDecorationsTasks()); }
  void SetButtonState();

  void LoadSavedSpineStates();
  void LoadSavedMapStates();
  // The stored choice, and the one in memory.
  void SetSavedSpineSlotDataToSpine(int EpisodeID, int MainTaskID);
  void SetSelectedSpineSlotDataToSpine(int EpisodeID, int MainTaskID);
  // Dresses the guest's copy in a dialogue.
  void LoadSavedSpineStatesForChatCharacter(SpineTextureChange* spineTextureChange, int spineId);

  void SaveModelToDatabase(int MainTaskID, int EpisodeID) const;
  // Saves all choices, and draws the guest's picture anew if he has changed.
  void SaveAllModelToDatabase() const;
  void SaveEpisodeSpineData() const;
  // The choices, the guest and the open tasks; the room's things are stored as they change.
  void StoreLook() const;
  // Before the episode is left: a look that was chosen just now may not be on the guest's picture yet.
  void KeepDueGuestPicture() const { duePicture.Complete(); }
  void SaveCurrentEpisodeSpineProgress() const;
  void DeleteCurrentEpisodeSavedData() const;
  // Tasks are played by MyMapTaskController.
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
  void KeepGuestPictureSoon() const;

  Ref<Signals> signalBus;
  Ref<QuestTaskController> _extendedQuestManager;
  Tween restoring;
  mutable Tween duePicture;
  bool isRestored = false;
};
