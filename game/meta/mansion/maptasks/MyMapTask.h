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

// The tools that are at work while a state is entered.
struct ToolsToPlayOnCutsceneTask {
  static void Describe(Description<ToolsToPlayOnCutsceneTask>& type);

  int ElementId = 0;
  std::vector<ObjectTool> Tools;
};

// One thing of the room: it shows one state of its main task, and moves to another with that state's clip. An index
// beyond the last state means the last. A state's object is called like its template; while a clip plays, the look
// that it replaces stands behind it as "leaving", for the clip to fade.
class MyMapTask final : public MapGenerateBase, public ICollectGC<GameObject>, public IAreaAnimPlayble {
 public:
  static void Describe(Description<MyMapTask>& type);

  // Shows the saved state. Without a store it takes the nearest above.
  void LoadObjectInMap(MyTaskDataSaveForArea* _dataSaveSystem = nullptr);
  void GenerateScriptable(const Callback<bool>& isScriptableAvailable) override;
  // The saved state.
  int IDBeforeAnimPlay() const;

  // Without a clip. The state goes into the store's list, and is written if `isDataSave`; "Temp" leaves the store
  // alone.
  void GenerateCurrentState() override;
  GameObject* GenerateStateOnDemand(int stateIndex, bool ForAnimation, bool isDataSave) override;
  GameObject* GenerateTempStateOnDemand(int stateIndex, bool ForAnimation);
  // The story begins to ask: what stands here bursts, and the option takes its place. From now on nothing old is seen.
  void BeginChoice(int stateIndex);
  // For a choice that is not confirmed yet. It is stored at once, and lands as it will when it is confirmed.
  void TryState(int stateIndex);

  // With the clip. They answer once, with false when nothing could be played.
  void PlayAnimation(int stateIndex, Callback<bool> IsPlaySuccess, bool Save) override;
  void PlayTempAnimation(int stateIndex, Callback<bool> IsPlaySuccess = {});
  void PlayGiven(int index) override;
  MyMapTask* GetTask() override { return this; }
  // Something new is on its way to its place.
  bool IsLanding() const;
  // Without its lead-in; 0 for a state without a clip.
  float ClipLengthOf(int stateIndex) const;

  // Destroys all state objects, and stops what was about to play.
  void ClearRunningAnimation();
  void SetIdle(int stateIndex);
  void TurnOffAllStates();
  // Forgets the state objects without destroying them.
  void ClearChoicesList() { ChoicesItemsClones.clear(); }
  void PlayCompleteParticleSound();
  // Pictures are freed as hidden states are dropped.
  void FreeUpMemory(GameObject& /*Object*/) override {}

  void AddAnimationComponent();
  void EnableAnimationComponent();
  void DisableAnimationComponent();
  void AddClipToComponent(int ClipIndex);

  // For authors.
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
  // Another state of the thing is on show.
  Event<> OnShown;

 private:
  // Past the clip's end, and between a rebuild and its play.
  static constexpr float kMarginSeconds = 0.1f;
  // Before the change what stands here draws itself together, and bursts.
  static constexpr float kBurstSeconds = 0.16f;
  // How soon a touch may hurry a clip on. One that began it is often two.
  static constexpr float kIgnoreTapsSeconds = 0.3f;
  // How long hidden states stay, in case one is wanted back.
  static constexpr float kKeepHiddenSeconds = 1;

  Routine LoadWhenReady();
  bool HasStates() const { return MyGeneratedTask && !MyGeneratedTask->AllTasks.empty(); }
  int Clamp(int stateIndex) const;
  const TaskObjects& State(int stateIndex) const { return MyGeneratedTask->AllTasks[Clamp(stateIndex)]; }
  void BindStore();
  GameObject* FindClone(const TemplatePtr& source) const;
  GameObject* Instantiate(const TemplatePtr& source) const;
  GameObject* Show(int stateIndex, bool forAnimation, bool mustCreate);
  void ReadyChoices(int shownIndex);
  void Enter(int stateIndex, bool stores, Callback<bool> done);
  void PlayTools(int stateIndex) const;
  bool IsOnShow(int stateIndex) const;
  void LeaveOldLook();
  void StartClip(int stateIndex, bool isConfirmed, float from);
  void PlayTrial(int stateIndex, bool isConfirmed, float from);
  Routine PlayOut(int stateIndex, float from, Callback<> done);
  static std::string ClipName(int stateIndex);
  void EndClip();
  void SwitchParticlesOff(GameObject* shown) const;

  void Rebuild();
  void PlayForTest();
  Routine DropHiddenStates();

  // What the room has settled on, as against what is being tried out.
  int settledIndex = 0;
  Ref<GameObject> leaving;
  Tween pendingPlay;
  // Until the option that is tried has landed.
  Running landing;
  Running tidying;
};
