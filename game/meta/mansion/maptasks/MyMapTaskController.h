#pragma once

#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"

class IAreaAnimPlayble;
class MakeoverEpisodeController;
class MyMapAreaAnimationsController;
class MyMapTask;
struct MainTask;
struct SkinSetData;

// Plays the story's make-over tasks, and finds the map tasks of the open room. Each episode has a controller of its
// own. Functions that play a task call their callback exactly once, with false if the task cannot be played.
class MyMapTaskController final : public Component {
 public:
  // The controller of the open episode.
  static inline Ref<MyMapTaskController> instance;
  // The area and the main task that PlayMapTask has played last.
  static inline std::pair<int, int> LastPlayed;

  static void Describe(Description<MyMapTaskController>& type);

  void PlayTask(const SkinSetData& SkinSet, Callback<bool> isPlaySuccess);
  // Shows the view in which the task ends, without playing the task. Waits until the episode has restored its look.
  void SetStageOf(const SkinSetData& skinSet);
  void PlayCharacterTask(const SkinSetData& SkinSet, MakeoverEpisodeController* makeoverEpisodeController,
                         Callback<bool> isPlaySuccess);
  // Plays the state `subTaskID` of the task's thing.
  void PlayMapTask(int areaID, int taskID, const MainTask* mainTask, int subTaskID, Callback<bool> isPlaySuccess);

  // Calls `then` after some seconds, in which the player can look at the finished work. A touch ends the wait early.
  void LookAround(Owner owner, float seconds, Tween::Action then);

  // Returns the task's group, or its single map task if there is no group. Null if there is neither.
  IAreaAnimPlayble* GetPlayable(int taskID) const;
  // Returns the members of all groups, followed by the single map tasks.
  std::vector<MyMapTask*> GetTaskOfCurrentArea() const;

  MyTaskDataSaveForArea* GetDataSaveSystem() const;
  void SaveAreaData() const;
  // Replaces the room's states, saves them and shows them. If the player is trying out an option for a cutscene, that
  // option stays visible.
  void SaveAreaData(MyTaskDataSaveForArea::States data) const;
  void SaveDataOnCutsceneCompleted() const { SaveAreaData(); }

  void OnEnabled() override;

  Ref<MyMapAreaAnimationsController> AreaAnimationsController;

 private:
  static constexpr float kZoomSeconds = 0.7f;
  static constexpr float kEndViewSeconds = 2;
  // The camera starts to move at the tools' first stroke.
  static constexpr float kCameraDelay = 0.28f;
  static constexpr float kCameraSeconds = 0.5f;

  static void Refuse(const SkinSetData& skinSet, const Callback<bool>& done);
  Routine PlayWhenRestored(SkinSetData skinSet, Ref<MakeoverEpisodeController> episode, Callback<bool> done);
  Routine SetStageWhenRestored(SkinSetData skinSet, Ref<MakeoverEpisodeController> episode);
  Routine EndByTouch(Tween wait);
  void PlayRoomTask(const SkinSetData& skinSet, MakeoverEpisodeController& episode, Callback<bool> done);
};
