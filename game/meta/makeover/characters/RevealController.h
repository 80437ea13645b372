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

// The show at an episode's end: the room as it was and as it is, then the guest as he came and as he leaves. Its three
// steps are chained by whoever starts it: SetFinalPos, RevealBackground, RevealCharacter.
class RevealController final : public Component {
 public:
  static inline Ref<RevealController> Instance;

  static void Describe(Description<RevealController>& type);

  // Answers under a white cover.
  void SetFinalPos(Callback<> CompleteAction);
  // Answers early: the room goes on changing behind the guest.
  void RevealBackground(Callback<> CompleteAction);
  void RevealCharacter(Callback<> CompleteAction, bool canShowBackground, bool canHideBackground);

  // SkipAction stands for the answers of the steps, which never come.
  void SkipReveal();
  void SetSkipAction(Callback<> value) { SkipAction = std::move(value); }
  // From its first step to its last.
  bool IsShowing() const;

  // The next end of a cutscene takes the stage away.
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
  // What the guest does as his new look appears.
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
