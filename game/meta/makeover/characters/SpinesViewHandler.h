#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/MainTask.h"

class SpineTextureChange;
class SpriteView;

// Places an episode's guest and the backdrop behind them, in the room, in tasks, in dialogues and in the reveal. All
// positions are local. A new position stops the move to the last one.
class SpinesViewHandler final : public Component {
 public:
  struct BackGroundDetails {
    static void Describe(Description<BackGroundDetails>& type);

    int BackgroundId = 0;
    SpritePtr BackgroundSprite;
  };
  struct SpineDetails {
    static void Describe(Description<SpineDetails>& type);

    int SpineId = 0;
    Ref<::SpineTextureChange> SpineTextureChange;
  };

  static void Describe(Description<SpinesViewHandler>& type);

  // Logs an error and returns null if no guest has this id.
  SpineTextureChange* GetTargetSpine(int SpineID) const;
  SpritePtr GetTargetBackgroundByID(int BackgroundID) const;
  bool IsSpineViewActive() const;

  // Shows the guest in the room, without a backdrop. After SetRoomView(true), the guest slides in from the right.
  void SetDefault();
  // Shows only the room: hides the guest and the backdrop.
  void SetRoomView(bool canMoveCharacter);

  SpineTextureChange* SetCurrentSpineViewAndGetSpine(const SpinePlayData& spinePlayData);
  // Shows the guest in this position, and leaves the backdrop as it is.
  void SetSpine(const SpinePlayData& spinePlayData);
  // These two only move guest and backdrop. They show or hide nothing.
  void SetAnimatedCurrentSpineView(const SpinePlayData& spinePlayData, float time);
  void SetAnimatedDialogueSpineView(bool atRight = true);
  // Moves the guest out of the picture and hides them there, because another speaker needs their place.
  void StepAside();
  void SetSpinePosForChat(float XVal, float YVal);
  void ResetSpinePos();

  void SetStartRevealPos();
  void SetStartRevealPos(float time);
  void SetReveal();

  Ref<SpriteView> SpineBackground;
  Ref<GameObject> MainSpineCharacter;
  Vec3 ChatSpineScale = Vec3::All(1);
  // The height of the guest's eyes above the feet, in pixels of the skeleton.
  float EyeHeight = 0;
  std::vector<BackGroundDetails> backGroundDetails;
  std::vector<SpineDetails> spineDetail;
  int defaultSpineId = 1;
  Vec3 SpineDefaultScale = Vec3::All(1), SpineDefaultPosition, SpineDefaultRotation;
  Vec3 SpineStartRevealScale = Vec3::All(1), SpineStartRevealPosition, SpineStartRevealRotation;
  Vec3 SpineRevealScale = Vec3::All(1), SpineRevealPosition, SpineRevealRotation;
  Vec3 SpineDialogueScale = Vec3::All(1), SpineDialoguePosition, SpineDialogueRotation;
  SpinePlayData DressUpStartPlayerData;
  Ref<GameObject> SpinesParent;
  // The picture behind the guest on the reveal's stage. Each episode has its own colour.
  SpritePtr RevealBackdrop;
  bool IsRoomView = false;

 private:
  struct Pose {
    Vec3 scale, position, rotation;
  };

  static void Put(GameObject& object, const Pose& pose);
  static Pose SpinePose(const SpinePlayData& data);
  static Pose BackgroundPose(const SpinePlayData& data);
  Pose StartRevealPose() const { return {SpineStartRevealScale, SpineStartRevealPosition, SpineStartRevealRotation}; }

  GameObject* ShowOnly(int spineId);
  GameObject* ShowWithoutBackground();
  void MoveSpine(GameObject& spine, const Pose& pose, float time, Ease ease);
  void MoveView(int spineId, const Pose& spine, const Pose& background, float time);
  void PutBackground(const Pose& pose);
  void ResetTweens();

  bool isAtRight = true;
  Tween positionTween;
  Tween rotationTween;
  Tween scaleTween;
};
