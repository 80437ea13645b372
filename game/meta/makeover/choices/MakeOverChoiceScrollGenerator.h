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

// The panel in which the player picks a look or a piece of furniture: a main column of tasks, and beside it the
// selected task's columns of choices. README.md tells its ways; confirming is in ChoiceScrollConfirmation.cpp.
class MakeOverChoiceScrollGenerator final : public Component {
 public:
  static inline Ref<MakeOverChoiceScrollGenerator> Instance;

  static void Describe(Description<MakeOverChoiceScrollGenerator>& type);

  // For the story: opens one more column of the task, which becomes the playing task. The answer comes once, when the
  // choice has been played; false when it could not be. Without `mainTask` it is looked up.
  void PlayTask(int EpisodeID, int TaskID, const MainTask* mainTask, Callback<bool> IsSucess);
  // For the view buttons, which call SetSpineAndView first. A task id of -1 opens the main column alone.
  void PlayView(int EpisodeID, int TaskID, const MainTask* mainTask, Callback<bool> IsSucess = {});
  void SetSpineAndView(const MainTask* mainTask);

  void TurnOnUI();
  void TurnOffUI();
  // For an episode that is put aside: drops whatever is open or playing, and all that points into its tasks. Who waits
  // is answered with false.
  void LeaveEpisode();
  // Whether the panel is there and takes the player's picks.
  bool IsOpen() const;
  // A confirmed choice plays, and touches wait for its end.
  bool IsPlaying() const { return _eventSystem.IsHeld(); }
  bool IsAnyChoiceScrollIsAvalible() const;
  bool IsCutsceneTaskPlaying() const;

  void SetMainOptionSelected(int MainTaskID);
  void ChangeMainTaskChoice(const MainTask* task);
  // An ignored column goes back to what was last picked there. The column `scrollId` stays scrolled as it is.
  void LoadOptions(int _Scroll1Data, int _Scroll2Data, int _Scroll3Data, bool ignore2ndChoice, bool ignore3rdChoice,
                   int scrollId);
  // The tick alone; the pick follows.
  void Mark(const ChoiceSkinOption& option);
  void KeepPickedFurniture();
  std::span<const CharacterChoices> GetTaskChoices(int ScrollId) const;
  int MapTaskChoicesCount() const;
  const MainTask* GetCurrentViewTaskByID(int MainTaskID) const;

  // What a task shows or hides only while it is open, such as a hat over the hair.
  void ChoiceTempSlotToggle(const MainTask& Task, SpineTextureChange* spineTextureChange) const;
  void ChoiceTempSlotToggleReset(const MainTask& Task, SpineTextureChange* spineTextureChange) const;

  void OnPressOkClick();
  void OnPressClockClick();

  // For authors: open the task TestOpenUnlockTaskId as the story does, and as it stands.
  void TestOpenPlayMainTask();
  void TestOpenScroll();

  void OnCreated() override { Instance = this; }
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<MakeoverEpisodeController> EpisodeController;
  // The three selected things point into the episode's tasks, from an opening until LeaveEpisode.
  const MainTask* CurrentSelectedMaintask = nullptr;
  const CharacterChoices* SelectedChoiceData = nullptr;
  const MapObjectTaskChoice* SelectedMapChoiceData = nullptr;
  // A record of its own after an opening; after a switch of tasks the one that the episode keeps in memory.
  std::shared_ptr<CharacterSelectedSkinDataModel> CurrentDataModel;
  Ref<ChoiceSkinOption> currentChoiceSkinOption;
  // A pick that waits until the guest is back in his place. The newest holds; OK and other tabs take it at once.
  Tween delayedPick;
  bool IsMapObjectScroll = false;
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
  // Whether the player had confirmed this very choice when the game ended. The record is then as he left it.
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
  // Of the current task.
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

  // The columns that have been shown so far, and every option ever made for each.
  std::map<int, Ref<VerticleScrollHandler>> GeneratedScrollsObject;
  std::map<int, std::vector<Ref<ChoiceSkinOption>>> GeneratedScrollsChoiceObject;
  std::vector<Ref<MainChoiceSkinOption>> GeneratedMainChoiceOptions;
  MakeoverTaskType taskType{};
  Callback<bool> IsTaskPlayedSuccess;
  Callback<> OnCutsceneCompleteAction;
  // Owns every wait of a choice that plays, so that LeaveEpisode ends them all.
  std::unique_ptr<Tracked> playing = std::make_unique<Tracked>();
  // Held while a confirmed choice plays.
  Lock _eventSystem;
  // Held while the guest plays it by himself.
  Lock show;
  int SpineID = 0;
  int BackgroundID = 0;
  int tempC2 = 0;
  int tempC3 = 0;
  bool isSkipRunning = false;
  // The number of the room's confirmation whose end is awaited; 0 for none.
  int isCurrentChoice = 0;
  int roomConfirmations = 0;
  Tween subscription;
  Tween closing;
  Tween fading;
};
