#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Image;
class MainTaskParticles;
class MakeOverRoomManager;
class Signals;
class SpineTextureChange;
struct CutsceneSignal;

// The show at the end of an episode. It presents the old and the new room, and then the old and the new look of the
// guest. Call SetFinalPos, RevealBackground and RevealCharacter in this order, each from the callback of the one
// before.
class RevealController final : public Component {
 public:
  static inline Ref<RevealController> Instance;

  static void Describe(Description<RevealController>& type);

  // Starts the show. Fades to white, and calls `CompleteAction` while everything is covered.
  void SetFinalPos(Callback<> CompleteAction);
  // Lets the things of the room change one after the other. Calls `CompleteAction` before the last ones have changed,
  // and these go on changing behind the guest.
  void RevealBackground(Callback<> CompleteAction);
  void RevealCharacter(Callback<> CompleteAction, bool canShowBackground, bool canHideBackground);

  // Ends the show at once and calls `SkipAction`. The `CompleteAction` of the running step is then never called.
  void SkipReveal();
  void SetSkipAction(Callback<> value) { SkipAction = std::move(value); }
  // True from the first step of the show to the end of the last.
  bool IsShowing() const;

  // Call this during a cutscene. When the cutscene ends, the reveal's stage is removed.
  void SubscriEvent();
  void ResetBackground();
  void RevealSound();

  void OnCreated() override;

  Ref<GameObject> skipButton;
  Callback<> SkipAction;

 private:
  static SpineTextureChange* Guest();
  static void ShowCurrentLook();
  static void RestoreEpisode();

  void WaitAndCompleteCommand(float seconds, Callback<> step);
  void FadeToWhite(Callback<> covered);
  Routine RebuildRoom(Ref<MakeOverRoomManager> room);
  void ShowStage();
  void Celebrate();
  void SwapLooks(Callback<> CompleteAction);
  void Present();
  void LeaveStage(Callback<> CompleteAction);
  void PutStageAway();
  void OnCutscene(const CutsceneSignal& signal);

  std::vector<Ref<MainTaskParticles>> RevealParticles;
  Ref<Image> CharacterBackgroundImage;
  Ref<Image> CharacterDressUpBackgroundImage;
  Ref<Image> CharacterBackgroundStage;
  Ref<GameObject> CharacterBackgroundLight;
  Ref<GameObject> RevealAnimSceneObjectOn;
  Ref<GameObject> RevealAnimSceneObjectOff;
  std::vector<Ref<GameObject>> ExtraObjectOffBeforeGoingOut;
  // The guest's animation when the new look appears.
  std::string RevealAnimationName;
  Ref<Signals> _bus;

  Tween CharacterRevealSequance;
  Tween FadeSequance;
  Running mapRevealRoutine;
  Tween waitAndComplete;
  Tween guestEntrance;
  Tween stageMove;
  Tween fanfare;
  Vec2 stageRest;
};
