#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/meta/makeover/episodes/MainTask.h"

class SpineTextureChange;
class SpriteView;

// Where an episode's guests stand, and before which backdrop: in the room, in a task, in a dialogue, in the reveal.
// All poses are local. A new one ends the moves of the last.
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

  // None, with a line in the log, for an unknown id.
  SpineTextureChange* GetTargetSpine(int SpineID) const;
  SpritePtr GetTargetBackgroundByID(int BackgroundID) const;
  bool IsSpineViewActive() const;

  // In the room. After SetRoomView(true) the guest comes in from the right.
  void SetDefault();
  // The room alone.
  void SetRoomView(bool canMoveCharacter);

  SpineTextureChange* SetCurrentSpineViewAndGetSpine(const SpinePlayData& spinePlayData);
  // The guest without the backdrop.
  void SetSpine(const SpinePlayData& spinePlayData);
  // An animated view only moves; nothing is shown or hidden.
  void SetAnimatedCurrentSpineView(const SpinePlayData& spinePlayData, float time);
  void SetAnimatedDialogueSpineView(bool atRight = true);
  // Out of the picture on his side, for a speaker who needs his place; then he is hidden.
  void StepAside();
  void SetSpinePosForChat(float XVal, float YVal);
  void ResetSpinePos();

  void SetStartRevealPos();
  void SetStartRevealPos(float time);
  void SetReveal();

  Ref<SpriteView> SpineBackground;
  Ref<GameObject> MainSpineCharacter;
  Vec3 ChatSpineScale = Vec3::All(1);
  // Above the guest's feet, in the skeleton's pixels.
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
  // The colour of the stage on which this episode's guest is revealed.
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
