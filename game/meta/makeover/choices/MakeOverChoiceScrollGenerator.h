#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"

class ChoiceSkinOption;
class CutsceneManager;
class Group;
class MainChoiceSkinOption;
class MakeoverEpisodeController;
class Signals;
class SpineTextureChange;
class Template;
class VerticleScrollHandler;
enum class MakeoverTaskType;
struct CharacterChoices;
struct CharacterSelectedSkinDataModel;
struct CutsceneSignal;
struct MainTask;
struct MapObjectTaskChoice;

// The choice panel, in which players pick a look for the guest or furniture for the room. At the right is a tab for
// each task, and beside the tabs are the columns with the selected task's options. Read README.md first. Everything
// after OK is in ChoiceScrollConfirmation.cpp.
class MakeOverChoiceScrollGenerator final : public Component {
 public:
  static inline Ref<MakeOverChoiceScrollGenerator> Instance;

  static void Describe(Description<MakeOverChoiceScrollGenerator>& type);

  // Plays a task for a cutscene. If it has choices, the panel opens with one more column than the last time. `IsSucess`
  // is called once: with true when the task has been played, with false if it can't be. If `mainTask` is null, the task
  // is looked up by its id.
  void PlayTask(int EpisodeID, int TaskID, const MainTask* mainTask, Callback<bool> IsSucess);
  // Opens the panel for the salon, dressing room and room buttons. Call SetSpineAndView first. With the task id -1,
  // only the tabs are shown.
  void PlayView(int EpisodeID, int TaskID, const MainTask* mainTask, Callback<bool> IsSucess = {});
  void SetSpineAndView(const MainTask* mainTask);

  void TurnOnUI();
  void TurnOffUI();
  // Call this when an episode is closed. Hides the panel, stops the choice that is playing, and drops all pointers to
  // the episode's tasks. If somebody waits for the end of a task, their callback gets false.
  void LeaveEpisode();
  // Whether the panel is shown and the player can pick something.
  bool IsOpen() const;
  // True while a confirmed choice plays and touches are blocked.
  bool IsPlaying() const { return _eventSystem.IsHeld(); }
  bool IsAnyChoiceScrollIsAvalible() const;
  // Whether a cutscene waits for the choice of the selected task.
  bool IsCutsceneTaskPlaying() const;

  void SetMainOptionSelected(int MainTaskID);
  void ChangeMainTaskChoice(const MainTask* task);
  // Fills the columns and selects these options. If `ignore2ndChoice` or `ignore3rdChoice` is true, that column keeps
  // the option that was picked there last. The column `scrollId` doesn't scroll.
  void LoadOptions(int _Scroll1Data, int _Scroll2Data, int _Scroll3Data, bool ignore2ndChoice, bool ignore3rdChoice,
                   int scrollId);
  // Shows the option as selected, but doesn't apply it.
  void Mark(const ChoiceSkinOption& option);
  void KeepPickedFurniture();
  std::span<const CharacterChoices> GetTaskChoices(int ScrollId) const;
  int MapTaskChoicesCount() const;
  const MainTask* GetCurrentViewTaskByID(int MainTaskID) const;

  // The first function changes slots that get in the way while a task's choice is open, for example hides a hat while
  // the player chooses a haircut. The second one undoes this.
  void ChoiceTempSlotToggle(const MainTask& Task, SpineTextureChange* spineTextureChange) const;
  void ChoiceTempSlotToggleReset(const MainTask& Task, SpineTextureChange* spineTextureChange) const;

  void OnPressOkClick();
  void OnPressClockClick();

  // These two are for authors. They open the task `TestOpenUnlockTaskId`, the first like a cutscene, the second like a
  // button on the main screen.
  void TestOpenPlayMainTask();
  void TestOpenScroll();

  void OnCreated() override { Instance = this; }
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<MakeoverEpisodeController> EpisodeController;
  // These three point into the episode's tasks. They are null after LeaveEpisode.
  const MainTask* CurrentSelectedMaintask = nullptr;
  const CharacterChoices* SelectedChoiceData = nullptr;
  const MapObjectTaskChoice* SelectedMapChoiceData = nullptr;
  // The options that are selected for the open task. After the panel has opened, they are a copy of the saved choice,
  // so that they can be dropped if the player doesn't confirm them. After a change of tabs, this is the very object
  // that the episode keeps in memory (EpisodeSpineAllTaskDataController).
  std::shared_ptr<CharacterSelectedSkinDataModel> CurrentDataModel;
  Ref<ChoiceSkinOption> currentChoiceSkinOption;
  // Applies a picked option after a short wait, when the guest has moved to their place. OK, another pick and a change
  // of tabs apply it at once.
  Tween delayedPick;
  bool IsMapObjectScroll = false;
  // The task with which the panel has opened.
  int PlayTaskID = 0;
  int TestOpenUnlockTaskId = 0;
  Calls<> OnCloseScroll;
  Calls<> OnOpenScroll;

 private:
  static constexpr int kColumns = 4;
  static constexpr int kNoColumn = -1;
  static constexpr float kShortWait = 0.1f;
  static constexpr float kCameraSeconds = 0.5f;

  const MainTask* FindTask(int TaskID) const;
  void PlayTask(int EID, int TID, int MaxChoiceColumns, const MainTask* mainTask);
  void PlayWithScrollOptions(int EID, int TID, int MaxChoiceColumns);
  void BeginRecord(int EID, int TID, int MaxChoiceColumns);
  // If the player had confirmed this choice before the game was killed, selects the same options again and returns
  // true.
  bool TakeConfirmed();
  void FollowRoom();
  void GenerateMainObjectsScrollTemplate(int SelectedMainTaskFromScroll);
  VerticleScrollHandler& GenerateVerticleScrollTemplateForSubObjects(int column);
  bool BuildColumn(int column, bool keepsPosition);
  int SelectedIndexIn(int column, int count);
  ChoiceSkinOption& GenerateChoiceSkin(int column, int index);
  void TurnOffNotInUseSubScrolls(int StartID);
  void ScrollSoon(VerticleScrollHandler& view, int index, int count);
  void LeaveCharacterTask();
  void ShowViewOf(const MainTask& task);
  void MoveCameraTo(const MainTask& task);
  void GenerateNewDataModel(const MainTask& task);
  void ToggleTempSlots(const MainTask& task, SpineTextureChange* character, bool open) const;
  void StopBlinking();
  bool IsCutsceneRunning() const;
  // These two return the guest of the selected task, and that guest's spine id.
  SpineTextureChange* Character() const;
  int CharacterId() const;

  Callback<> Step(void (MakeOverChoiceScrollGenerator::*step)());
  void SpineTaskOperation();
  void KeepConfirmed();
  void KeepOtherLooks();
  void OnOffChoiceSlots();
  void CheckForBeforeTaskZoom(Callback<> action);
  void PlayChoice();
  std::optional<int> InteractableOfChoice() const;
  void ShowInteractable(int id, Callback<> finished);
  void OnShowSpineOver();
  void Applaud(bool wasHandsOn);
  void Sparkle(Callback<> then);
  void SetChoiceSelectionData();
  void ChangeIdle();
  void OnChoiceSelectionComplete();
  void CheckForCompleteZoomOut(Callback<> action);
  void MapTaskOperation();
  void OnMapObjectAnimationComplete(bool played);
  void PlayDirectly();
  void OnOffSlot(const MainTask& task, bool on);
  void OnDirectPlayOver();
  void OnAnimationComplete();
  void OnCutsceneComplete(const CutsceneSignal& signal);
  void RememberChoice();
  void Redirect();
  void FinishPlay(bool played);
  void GiveUp(std::string_view reason);
  void CloseSoon();
  void ShowHudSoon();
  void SetInput(bool on);
  void BeginShow();

  Ref<CutsceneManager> _cutsceneManager;
  Ref<Signals> _bus;
  Ref<Group> CanvasGroup;
  std::vector<Ref<VerticleScrollHandler>> VirticleScrollTemplate;
  Ref<VerticleScrollHandler> MainVirticleScrollTemplate;
  std::shared_ptr<const Template> ChoiceSkinTemplate;
  std::shared_ptr<const Template> MainChoiceSkinTemplate;
  Ref<GameObject> CloseButton;

  // The columns that have been shown so far, and the options in each of them. Options that aren't needed are hidden and
  // used again later.
  std::map<int, Ref<VerticleScrollHandler>> GeneratedScrollsObject;
  std::map<int, std::vector<Ref<ChoiceSkinOption>>> GeneratedScrollsChoiceObject;
  std::vector<Ref<MainChoiceSkinOption>> GeneratedMainChoiceOptions;
  MakeoverTaskType taskType{};
  Callback<bool> IsTaskPlayedSuccess;
  Callback<> OnCutsceneCompleteAction;
  // Owns all waits and callbacks of the choice that is playing. LeaveEpisode replaces it, which ends all of them.
  std::unique_ptr<Tracked> playing = std::make_unique<Tracked>();
  // Blocks touches while a confirmed choice plays.
  Lock _eventSystem;
  // Held while the player can only watch the guest. A touch then speeds up the game.
  Lock show;
  int SpineID = 0;
  int BackgroundID = 0;
  int tempC2 = 0;
  int tempC3 = 0;
  bool isSkipRunning = false;
  // The number of the confirmed choice whose animation is playing in the room, or 0. `roomConfirmations` is the last
  // number that was given.
  int isCurrentChoice = 0;
  int roomConfirmations = 0;
  Tween subscription;
  Tween closing;
  Tween fading;
};
