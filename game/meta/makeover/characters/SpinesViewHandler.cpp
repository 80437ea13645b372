/*
 * Switches guests and backdrop on or off and gives them their scale, position and rotation, either
 * at once through Put or over time through MoveSpine and MoveView. Public calls choose a pose from
 * the fields or from a SpinePlayData, and most of them stop the guest's running tweens before they
 * apply it. Those tweens are kept in three fields, while the backdrop's are found through its
 * object. SetRoomView leaves a flag that the next SetDefault uses up, and
 * SetAnimatedDialogueSpineView remembers the side for StepAside.
 */
#include "game/meta/makeover/characters/SpinesViewHandler.h"

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

REGISTER(SpinesViewHandler);

namespace {

constexpr float kEntranceDistance = 15;
// The times are in seconds. The distance above serves both the entrance in SetDefault and the exit
// in StepAside.
constexpr float kEntranceSeconds = 0.4f;
constexpr float kStepAsideSeconds = 0.25f;
constexpr float kUsualAspect = 16.0f / 9;
constexpr float kDialoguePoseSeconds = 1;
constexpr float kDialogueBackgroundHeight = 9.6f;

}  // namespace

void SpinesViewHandler::BackGroundDetails::Describe(Description<BackGroundDetails>& type) {
  type.Field("BackgroundId", &BackGroundDetails::BackgroundId)
      .Field("BackgroundSprite", &BackGroundDetails::BackgroundSprite);
}

void SpinesViewHandler::SpineDetails::Describe(Description<SpineDetails>& type) {
  type.Field("SpineId", &SpineDetails::SpineId).Field("SpineTextureChange", &SpineDetails::SpineTextureChange);
}

void SpinesViewHandler::Describe(Description<SpinesViewHandler>& type) {
  using Self = SpinesViewHandler;
  type.Field("SpineBackground", &Self::SpineBackground)
      .Field("MainSpineCharacter", &Self::MainSpineCharacter)
      .Field("ChatSpineScale", &Self::ChatSpineScale)
      .Field("EyeHeight", &Self::EyeHeight)
      .Field("backGroundDetails", &Self::backGroundDetails)
      .Field("spineDetail", &Self::spineDetail)
      .Field("defaultSpineId", &Self::defaultSpineId)
      .Field("SpineDefaultScale", &Self::SpineDefaultScale)
      .Field("SpineDefaultPosition", &Self::SpineDefaultPosition)
      .Field("SpineDefaultRotation", &Self::SpineDefaultRotation)
      .Field("SpineStartRevealScale", &Self::SpineStartRevealScale)
      .Field("SpineStartRevealPosition", &Self::SpineStartRevealPosition)
      .Field("SpineStartRevealRotation", &Self::SpineStartRevealRotation)
      .Field("SpineRevealScale", &Self::SpineRevealScale)
      .Field("SpineRevealPosition", &Self::SpineRevealPosition)
      .Field("SpineRevealRotation", &Self::SpineRevealRotation)
      .Field("SpineDialogueScale", &Self::SpineDialogueScale)
      .Field("SpineDialoguePosition", &Self::SpineDialoguePosition)
      .Field("SpineDialogueRotation", &Self::SpineDialogueRotation)
      .Field("DressUpStartPlayerData", &Self::DressUpStartPlayerData)
      .Field("SpinesParent", &Self::SpinesParent)
      .Field("RevealBackdrop", &Self::RevealBackdrop);
}

SpineTextureChange* SpinesViewHandler::GetTargetSpine(int SpineID) const {
  // If an id is listed twice, the first entry wins here, while ShowOnly switches on both and
  // returns the last. Ids should therefore be unique.
  const auto entry = std::ranges::find(spineDetail, SpineID, &SpineDetails::SpineId);
  if (entry != spineDetail.end()) return entry->SpineTextureChange.Get();
  Log::Error("ERROR NO SPINEDATA FOUND");
  return nullptr;
}

SpritePtr SpinesViewHandler::GetTargetBackgroundByID(int BackgroundID) const {
  const auto entry = std::ranges::find(backGroundDetails, BackgroundID, &BackGroundDetails::BackgroundId);
  return entry == backGroundDetails.end() ? nullptr : entry->BackgroundSprite;
}

// Judged by the backdrop, not by the guest: after SetDefault this is false although the guest is
// visible.
bool SpinesViewHandler::IsSpineViewActive() const { return SpineBackground->Object().IsActiveInTree(); }

void SpinesViewHandler::SetDefault() {
  GameObject* const spine = ShowWithoutBackground();
  if (!spine) return;
  Put(*spine, {SpineDefaultScale, SpineDefaultPosition, SpineDefaultRotation});
  // The flag is read and cleared in one step, so the guest slides in once per SetRoomView(true).
  // If no guest was found above, the flag stays set for the next call.
  if (!std::exchange(IsRoomView, false)) return;
  // With a default x of 2, the guest starts at 17 and slides to 2. Scale and rotation are already
  // final from Put.
  spine->SetLocalPosition(SpineDefaultPosition + Vec3(kEntranceDistance, 0, 0));
  positionTween = Tween::MoveLocalX(spine, SpineDefaultPosition.x, kEntranceSeconds).SetEase(Ease::InOutSine);
}

void SpinesViewHandler::SetRoomView(bool canMoveCharacter) {
  // Passing false also cancels an entrance that an earlier call had asked for.
  IsRoomView = canMoveCharacter;
  for (const SpineDetails& entry : spineDetail) entry.SpineTextureChange->Object().SetActive(false);
  SpineBackground->Object().SetActive(false);
}

SpineTextureChange* SpinesViewHandler::SetCurrentSpineViewAndGetSpine(const SpinePlayData& spinePlayData) {
  // A move that is still running would otherwise pull the guest away from the new pose.
  ResetTweens();
  DebugClass::DebugErrorMessage("SpinesViewHandler.SetCurrentSpineViewAndGetSpine");
  SpineTextureChange* const spine = GetTargetSpine(spinePlayData.SpineId);
  if (!spine) {
    DebugClass::DebugErrorMessage("SpineNot Found With Given Spine ID");
    return nullptr;
  }
  SetSpine(spinePlayData);
  if (SpritePtr background = GetTargetBackgroundByID(spinePlayData.BackgroundID)) {
    SpineBackground->Object().SetActive(true);
    SpineBackground->SetSprite(std::move(background));
    PutBackground(BackgroundPose(spinePlayData));
  } else {
    // An unknown backdrop is not fatal: the guest is already in place and is still returned, and
    // the backdrop stays as it was.
    DebugClass::DebugErrorMessage("Spine Background Not Found With Given BackgroundID ", spinePlayData.BackgroundID);
  }
  return spine;
}

void SpinesViewHandler::SetSpine(const SpinePlayData& spinePlayData) {
  if (GameObject* const spine = ShowOnly(spinePlayData.SpineId)) Put(*spine, SpinePose(spinePlayData));
}

void SpinesViewHandler::SetAnimatedCurrentSpineView(const SpinePlayData& spinePlayData, float time) {
  MoveView(spinePlayData.SpineId, SpinePose(spinePlayData), BackgroundPose(spinePlayData), time);
}

void SpinesViewHandler::SetAnimatedDialogueSpineView(bool atRight) {
  isAtRight = atRight;
  // On a screen that is narrower than 16:9, the portraits of other speakers shrink towards the middle of the lower
  // edge. The guest must shrink in the same way.
  const Camera* const camera = Camera::Main();
  // A 4:3 screen gives 1.333 / 1.778 = 0.75. Wider screens are capped at 1, so the guest never
  // grows. Without a camera the share is 1 and the pose is used unchanged.
  const float share = camera ? std::min(camera->Aspect() / kUsualAspect, 1.0f) : 1;
  const Vec3 edge{0, camera ? -camera->Size() : 0, 0};
  // Only the position is mirrored for the left side. The scale keeps its sign, so the guest is not
  // flipped.
  const Vec3 place = SpineDialoguePosition * Vec3(atRight ? 1 : -1, 1, 1);
  // The offset from the lower edge is scaled, not the position itself. With camera size 5, place
  // (4, -2) and share 0.75, the offset (4, 3) becomes (3, 2.25), and the guest ends at (3, -2.75).
  MoveView(defaultSpineId, {SpineDialogueScale * share, edge + (place - edge) * share, SpineDialogueRotation},
           {Vec3::All(1), {0, kDialogueBackgroundHeight, 0}, {}}, kDialoguePoseSeconds);
}

void SpinesViewHandler::StepAside() {
  ResetTweens();
  // Leaves by the side that the last dialogue pose used, which is the right one if there was none.
  const float outside = isAtRight ? kEntranceDistance : -kEntranceDistance;
  positionTween =
      Tween::MoveLocalX(MainSpineCharacter, outside, kStepAsideSeconds).SetEase(Ease::InSine).OnComplete(this, [this] {
        // The object goes off after the slide, so the exit can be seen. MoveView does not switch
        // it on again; that takes a call that shows guests, such as SetDefault.
        MainSpineCharacter->SetActive(false);
      });
}

void SpinesViewHandler::SetSpinePosForChat(float XVal, float YVal) {
  // The shift is added to the present one: two calls with x = 1 move the parent by 2.
  // ResetSpinePos brings it back to zero.
  SpinesParent->SetLocalPosition(SpinesParent->LocalPosition() + Vec3(XVal, YVal, 0));
}

void SpinesViewHandler::ResetSpinePos() { SpinesParent->SetLocalPosition({}); }

void SpinesViewHandler::SetStartRevealPos() {
  DebugClass::DebugErrorMessage("SpinesViewHandler.SetDefault");
  if (GameObject* const spine = ShowWithoutBackground()) Put(*spine, StartRevealPose());
}

void SpinesViewHandler::SetStartRevealPos(float time) {
  DebugClass::DebugErrorMessage("SpinesViewHandler.SetDefault");
  // The guest is switched on at once and travels from wherever it stands, unlike in the version
  // without a time, which places it directly.
  if (GameObject* const spine = ShowWithoutBackground()) MoveSpine(*spine, StartRevealPose(), time, Ease::OutSine);
}

void SpinesViewHandler::SetReveal() {
  DebugClass::DebugErrorMessage("SpinesViewHandler.SetDefault");
  GameObject* const spine = ShowWithoutBackground();
  if (spine) Put(*spine, {SpineRevealScale, SpineRevealPosition, SpineRevealRotation});
}

void SpinesViewHandler::Put(GameObject& object, const Pose& pose) {
  object.SetLocalScale(pose.scale);
  object.SetLocalPosition(pose.position);
  object.SetLocalAngles(pose.rotation);
}

SpinesViewHandler::Pose SpinesViewHandler::SpinePose(const SpinePlayData& data) {
  return {data.SpineScale, data.SpinePosition, data.SpineRotation};
}

SpinesViewHandler::Pose SpinesViewHandler::BackgroundPose(const SpinePlayData& data) {
  return {data.BackgroundScale, data.BackgroundPosition, data.BackgroundRotation};
}

// Goes through the whole list even after a match, because the other guests must be switched off.
// An id that is not listed hides them all and returns null, which callers have to check.
GameObject* SpinesViewHandler::ShowOnly(int spineId) {
  GameObject* shown = nullptr;
  for (const SpineDetails& entry : spineDetail) {
    GameObject& spine = entry.SpineTextureChange->Object();
    spine.SetActive(entry.SpineId == spineId);
    if (entry.SpineId == spineId) shown = &spine;
  }
  return shown;
}

// The common start of the room and reveal poses. It also removes a shift left by
// SetSpinePosForChat, which would otherwise carry over into the new pose.
GameObject* SpinesViewHandler::ShowWithoutBackground() {
  ResetTweens();
  SpineBackground->Object().SetActive(false);
  ResetSpinePos();
  return ShowOnly(defaultSpineId);
}

// Call ResetTweens before this. The three fields are overwritten here, and a move still running in
// them could then no longer be stopped through them.
void SpinesViewHandler::MoveSpine(GameObject& spine, const Pose& pose, float time, Ease ease) {
  positionTween = Tween::MoveLocal(spine, pose.position, time).SetEase(ease);
  rotationTween = Tween::Turn(spine, pose.rotation, time).SetEase(ease);
  scaleTween = Tween::Scale(spine, pose.scale, time).SetEase(ease);
}

void SpinesViewHandler::MoveView(int spineId, const Pose& spine, const Pose& background, float time) {
  ResetTweens();
  DebugClass::DebugErrorMessage("SpinesViewHandler.SetCurrentSpineViewAndGetSpine");
  if (spineDetail.empty()) return;
  // For an unknown guest GetTargetSpine logs an error, and the backdrop below still moves.
  if (auto* const moved = GetTargetSpine(spineId)) MoveSpine(moved->Object(), spine, time, Ease::InOutSine);

  GameObject& backdrop = SpineBackground->Object();
  // No field keeps the backdrop's tweens, so earlier ones are stopped through the object they
  // move.
  Tween::KillAll(backdrop);
  Tween::MoveLocal(backdrop, background.position, time).SetEase(Ease::InOutSine);
  Tween::Turn(backdrop, background.rotation, time).SetEase(Ease::InOutSine);
  Tween::Scale(backdrop, background.scale, time).SetEase(Ease::InOutSine);
}

// Stops the backdrop's last move first. Otherwise the move would go on and take the new backdrop away from the guest.
void SpinesViewHandler::PutBackground(const Pose& pose) {
  Tween::KillAll(SpineBackground->Object());
  Put(SpineBackground->Object(), pose);
}

void SpinesViewHandler::ResetTweens() {
  // The list holds copies, so this relies on a copied Tween standing for the same motion. The
  // backdrop's moves are not among them and go on.
  for (const Tween& move : {positionTween, rotationTween, scaleTween}) move.Kill();
}
