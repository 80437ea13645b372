#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "engine/time/Routine.h"
#include "game/meta/makeover/episodes/MainTask.h"
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"
#include "game/meta/mansion/maptasks/MapGenerateBase.h"
#include "game/meta/mansion/maptasks/ObjectTool.h"

class Animator;
class MyTaskDataSaveForArea;

template <class T>
class ICollectGC {
 public:
  virtual ~ICollectGC() = default;
  virtual void FreeUpMemory(T& Object) = 0;
};

// The tools that work while the thing changes to the state `ElementId`.
struct ToolsToPlayOnCutsceneTask {
  static void Describe(Description<ToolsToPlayOnCutsceneTask>& type);

  int ElementId = 0;
  std::vector<ObjectTool> Tools;
};

// One thing of the room. Shows one state of its main task, and plays the clip of another state to change to it. An
// index beyond the last state means the last one.
// Clips find their objects by name. A state's object has the name of its template, and the old look is called "leaving"
// while the clip fades it out.
class MyMapTask final : public MapGenerateBase, public ICollectGC<GameObject>, public IAreaAnimPlayble {
 public:
  static void Describe(Description<MyMapTask>& type);

  // Shows the saved state. Without `_dataSaveSystem`, reads it from the nearest MyTaskDataSaveForArea above this
  // object.
  void LoadObjectInMap(MyTaskDataSaveForArea* _dataSaveSystem = nullptr);
  void GenerateScriptable(const Callback<bool>& isScriptableAvailable) override;
  // Returns the index of the saved state.
  int IDBeforeAnimPlay() const;

  // These three show a state without playing its clip. GenerateStateOnDemand also notes it in the room's states, and
  // saves them if `isDataSave` is true. GenerateTempStateOnDemand stores nothing.
  void GenerateCurrentState() override;
  GameObject* GenerateStateOnDemand(int stateIndex, bool ForAnimation, bool isDataSave) override;
  GameObject* GenerateTempStateOnDemand(int stateIndex, bool ForAnimation);
  // Called when the story asks the player to choose a look. The old look bursts and doesn't come back, and the option
  // `stateIndex` appears in its place.
  void BeginChoice(int stateIndex);
  // Shows an option that the player has tapped but not confirmed yet. Plays the clip that also plays when the player
  // confirms it. If `isKept`, stores the option at once.
  void TryState(int stateIndex, bool isKept);
  // True while the player tries out an option that isn't stored yet.
  bool IsOnTrial() const { return isOnTrial; }

  // These two change to a state by playing its clip. They call `IsPlaySuccess` once, with false if the thing has no
  // states. PlayTempAnimation doesn't store the state.
  void PlayAnimation(int stateIndex, Callback<bool> IsPlaySuccess, bool Save) override;
  void PlayTempAnimation(int stateIndex, Callback<bool> IsPlaySuccess = {});
  void PlayGiven(int index) override;
  MyMapTask* GetTask() override { return this; }
  // True while a clip brings in a new look.
  bool IsLanding() const;
  // Returns the length of the state's clip without its lead-in, in which only the tools work. Returns 0 if the state
  // has no clip.
  float ClipLengthOf(int stateIndex) const;

  // Destroys all state objects, and stops a clip that is playing or about to play.
  void ClearRunningAnimation();
  void SetIdle(int stateIndex);
  void TurnOffAllStates();
  // Forgets the state objects without destroying them.
  void ClearChoicesList() { ChoicesItemsClones.clear(); }
  void PlayCompleteParticleSound();
  // Does nothing, because DropHiddenStates frees the pictures.
  void FreeUpMemory(GameObject& /*Object*/) override {}

  void AddAnimationComponent();
  void EnableAnimationComponent();
  void DisableAnimationComponent();
  void AddClipToComponent(int ClipIndex);

  // For authors, to test the thing: play the state `IndexToPlayForTest`, play the last state, and log whether the
  // episode knows the task.
  void PlayGiven();
  void PlayToMax();
  void Validate() const;

  void OnStart() override { RunAlways(LoadWhenReady()); }

  Ref<GameObject> MyTaskParent;
  Ref<GameObject> TargetObjForAnimation;
  std::string DatabaseKey;
  std::optional<MapObjectTasks> MyGeneratedTask;
  int GeneratedIndex = 0;
  std::vector<Ref<GameObject>> ChoicesItemsClones;
  Ref<Animator> MyAnim;
  Ref<MyTaskDataSaveForArea> DataSaveSystem;
  bool IsMyDataLoaded = false;
  bool IsToolsRequired = false;
  std::vector<ToolsToPlayOnCutsceneTask> ToolDetails;
  bool IsContainParticlesToOff = false;
  Calls<> TaskPlayEvent;
  int IndexToPlayForTest = 0;
  // Raised when the thing shows another state.
  Event<> OnShown;

 private:
  // The time that is added to a clip's length before the clip counts as over. Also the pause between rebuilding the
  // thing and playing its clip.
  static constexpr float kMarginSeconds = 0.1f;
  // How long the old look needs to draw itself together and burst. This happens at the end of the clip's lead-in.
  static constexpr float kBurstSeconds = 0.16f;
  // How long a clip ignores touches at its beginning. Players often start it with a double tap, and the second tap
  // would otherwise shorten it.
  static constexpr float kIgnoreTapsSeconds = 0.3f;
  // How long hidden states are kept, in case the player wants one of them back.
  static constexpr float kKeepHiddenSeconds = 1;

  Routine LoadWhenReady();
  bool HasStates() const { return MyGeneratedTask && !MyGeneratedTask->AllTasks.empty(); }
  int Clamp(int stateIndex) const;
  const TaskObjects& State(int stateIndex) const { return MyGeneratedTask->AllTasks[Clamp(stateIndex)]; }
  void BindStore();
  GameObject* FindClone(const TemplatePtr& source) const;
  GameObject* Instantiate(const TemplatePtr& source) const;
  GameObject* Show(int stateIndex, bool forAnimation, bool mustCreate);
  void PreloadOptions(int shownIndex);
  void Enter(int stateIndex, bool stores, Callback<bool> done);
  void PlayTools(int stateIndex) const;
  bool IsOnShow(int stateIndex) const;
  void ShowTrial(int stateIndex);
  void ShowLeavingLook();
  void StartClip(int stateIndex, bool isConfirmed, float from);
  void PlayTrial(int stateIndex, bool isConfirmed, float from);
  Routine PlayOut(int stateIndex, float from, Callback<> done);
  static std::string ClipName(int stateIndex);
  void EndClip();
  void SwitchParticlesOff(GameObject* shown) const;

  void Rebuild();
  void PlayForTest();
  Routine DropHiddenStates();

  // The state that the thing had before the player began to try out options. When a clip starts, it fades out the look
  // of this state.
  int settledIndex = 0;
  bool isOnTrial = false;
  Ref<GameObject> leaving;
  Tween pendingPlay;
  // Runs while the player tries out an option and its clip plays.
  Running landing;
  Running tidying;
};
