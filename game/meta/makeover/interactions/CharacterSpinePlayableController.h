#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/MainTask.h"

class BaseInteractableTaskController;
class EyeBallMoveScript;

// Plays the hands-on tasks of an episode. It shows a task's tools, waits until the player has completed or skipped all
// its parts, and then calls back.
class CharacterSpinePlayableController final : public Component {
 public:
  // One hands-on task.
  struct PlayableSpine {
    using Parts = std::vector<Ref<BaseInteractableTaskController>>;

    static void Describe(Description<PlayableSpine>& type);

    void AssinSpineAction(const Callback<int>& callback) const;
    void InitFinishedObjects() const;
    void InitCompleteObjects() const;
    void ShowInteractableTask() const;
    int GetProgressCount() const;
    // Returns the first part of the task that isn't complete, or null.
    BaseInteractableTaskController* FirstOpenPart() const;
    void FinishPlayableSpineObjects() const;
    void HideInteractableObjects() const;
    void PlayFinishObjects() const;
    void HideFinishObjects() const;
    void PlayCompleteObjects() const;
    void HideCompleteObjects() const;

    int PlayableSpineId = 0;
    bool isEyeBallMovement = false;
    bool isCustomPosition = false;
    ::SpinePlayData SpinePlayData;
    bool isCustomSpine = false;
    bool isStopSpineAnim = false;
    std::string animationName;
    // The first has the parts that the player must complete. The second has the tools and targets that are shown
    // meanwhile.
    Parts PlayableSpineObjects;
    std::vector<Ref<GameObject>> Interactable;
    // The effects at the end of the task. The `FinishObjects` play first, then the `CompleteObjects`.
    bool isCompleteObjectsExist = false;
    float CompleteParticleDuration = 0;
    Parts CompleteObjects;
    bool isOnFinishObjectsExist = false;
    float FinishObjectsDuration = 0;
    Parts FinishObjects;
  };

  // True while a skip is being carried out. The parts of the task then shorten their effects. The only sound that plays
  // is the one for a completed task.
  static inline bool isSkipRunning = false;

  static void Describe(Description<CharacterSpinePlayableController>& type);

  // Plays a hands-on task, and calls `finishAction` after its final effects. If there is no task with this id, calls it
  // at once.
  void ShowSpine(int PlayableSpineId, Callback<> finishAction);
  // Finds a hands-on task by its `PlayableSpineId`. Returns null if there is none.
  const PlayableSpine* GetPlayableSpineOf(int MainTaskID) const;
  // Returns the task that the player is working on. It is null before the tools appear, and from the final effects on.
  const PlayableSpine* TaskInPlay() const { return inPlay ? currentSpine : nullptr; }
  // True from ShowSpine until `finishAction` is called.
  bool IsShowing() const { return showing; }

  void SkipInteractableTask();
  void ContinueSkip();

  void OnEnabled() override;
  void OnDisabled() override;

  std::vector<PlayableSpine> playableSpines;
  int CurrentSpineID = 0;

 private:
  void PoseCharacter();
  void Arm();
  void OnSkipPressed();
  void StopPlay();
  void Answer();
  void OnPlayableSuspenseOver(int progress);
  // These three end a task, in this order. The first two return how many seconds later the next one may begin.
  float PlayFinishedObjectIfExist(float waitTime);
  float PlayCompleteObjectIfExist(float waitTime);
  void FinishInteractableTask(float waitTime);

  Ref<EyeBallMoveScript> eyeBallMoveScript;
  const PlayableSpine* currentSpine = nullptr;
  Callback<> FinishAction;
  Tween glide;
  Tween showSkipButton;
  bool showing = false;
  bool inPlay = false;
};
