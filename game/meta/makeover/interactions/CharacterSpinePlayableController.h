#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/MainTask.h"

class BaseInteractableTaskController;
class EyeBallMoveScript;

// The hands-on tasks of one episode: it shows a record, counts its kinds to the end or skips them, and reports back.
class CharacterSpinePlayableController final : public Component {
 public:
  struct PlayableSpine {
    using Kinds = std::vector<Ref<BaseInteractableTaskController>>;

    static void Describe(Description<PlayableSpine>& type);

    void AssinSpineAction(const Callback<int>& callback) const;
    void InitFinishedObjects() const;
    void InitCompleteObjects() const;
    void ShowInteractableTask() const;
    int GetProgressCount() const;
    // None when all are complete.
    BaseInteractableTaskController* FirstOpenKind() const;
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
    // What the player must complete, and the tools and targets that show meanwhile.
    Kinds PlayableSpineObjects;
    std::vector<Ref<GameObject>> Interactable;
    // Effects of the ending: first the finish objects, then the complete objects.
    bool isCompleteObjectsExist = false;
    float CompleteParticleDuration = 0;
    Kinds CompleteObjects;
    bool isOnFinishObjectsExist = false;
    float FinishObjectsDuration = 0;
    Kinds FinishObjects;
  };

  // While the player's skip is carried out. Kinds shorten their effects, and only the task-complete sound is heard.
  static inline bool isSkipRunning = false;

  static void Describe(Description<CharacterSpinePlayableController>& type);

  // `finishAction` comes once the record has been played out; for an unknown id at once.
  void ShowSpine(int PlayableSpineId, Callback<> finishAction);
  // By the record's own id; none when there is no such record.
  const PlayableSpine* GetPlayableSpineOf(int MainTaskID) const;
  // The record that waits for the player; none before its arming and from its ending on.
  const PlayableSpine* RecordInPlay() const { return inPlay ? currentSpine : nullptr; }
  // From ShowSpine until the finish action.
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
  // The first two give the time after which the next step may run.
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
