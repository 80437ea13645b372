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

// The one way from the story into a make-over task, and the way to the open room's map tasks. Each episode has one.
// Whatever plays a task answers exactly once, with false when it cannot be played.
class MyMapTaskController final : public Component {
 public:
  // The controller of the open episode.
  static inline Ref<MyMapTaskController> instance;
  // Area and main task.
  static inline std::pair<int, int> LastPlayed;

  static void Describe(Description<MyMapTaskController>& type);

  void PlayTask(const SkinSetData& SkinSet, Callback<bool> isPlaySuccess);
  // The view in which the task ends, as soon as the episode stands.
  void SetStageOf(const SkinSetData& skinSet);
  void PlayCharacterTask(const SkinSetData& SkinSet, MakeoverEpisodeController* makeoverEpisodeController,
                         Callback<bool> isPlaySuccess);
  // `subTaskID` is the state.
  void PlayMapTask(int areaID, int taskID, const MainTask* mainTask, int subTaskID, Callback<bool> isPlaySuccess);

  // The quiet look after a piece of work, before the story goes on. A touch ends it.
  void LookAround(Owner owner, float seconds, Tween::Action then);

  // A group goes before a single task; none when there is neither.
  IAreaAnimPlayble* GetPlayable(int taskID) const;
  // The groups' members, then the single ones.
  std::vector<MyMapTask*> GetTaskOfCurrentArea() const;

  MyTaskDataSaveForArea* GetDataSaveSystem() const;
  void SaveAreaData() const;
  // Takes the list, writes it and shows it.
  void SaveAreaData(MyTaskDataSaveForArea::States data) const;
  void SaveDataOnCutsceneCompleted() const { SaveAreaData(); }

  void OnEnabled() override;

  Ref<MyMapAreaAnimationsController> AreaAnimationsController;

 private:
  static constexpr float kZoomSeconds = 0.7f;
  static constexpr float kEndViewSeconds = 2;
  // With the tools' first stroke.
  static constexpr float kCameraDelay = 0.28f;
  static constexpr float kCameraSeconds = 0.5f;

  static void Refuse(const SkinSetData& skinSet, const Callback<bool>& done);
  Routine PlayWhenRestored(SkinSetData skinSet, Ref<MakeoverEpisodeController> episode, Callback<bool> done);
  Routine SetStageWhenRestored(SkinSetData skinSet, Ref<MakeoverEpisodeController> episode);
  Routine EndByTouch(Tween wait);
  void PlayRoomTask(const SkinSetData& skinSet, MakeoverEpisodeController& episode, Callback<bool> done);
};
