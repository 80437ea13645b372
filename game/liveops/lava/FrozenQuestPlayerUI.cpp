/*
 * Controls the look of a single pin: its face, the side it faces, its animation and its place in
 * the drawing order. Callers change these one by one during a jump or a fall, and StandAt puts
 * them all back except the face.
 */
#include "game/liveops/lava/FrozenQuestPlayerUI.h"

#include "engine/draw/Sorting.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Image.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"

REGISTER(FrozenQuestPlayerUI);

namespace {

constexpr int kOrderInTheAir = 1035;
constexpr int kOrderInTheLava = 1021;

}  // namespace

void FrozenQuestPlayerUI::Describe(Description<FrozenQuestPlayerUI>& type) {
  using Self = FrozenQuestPlayerUI;
  type.Field("playerProfile", &Self::playerProfile)
      .Field("isSelf", &Self::isSelf)
      .Field("scaleParents", &Self::scaleParents)
      .Field("playerUIAnimator", &Self::playerUIAnimator);
}

void FrozenQuestPlayerUI::SetRandomProfilePic(Random& chance) {
  // Returns before drawing a number, so the player's own pin doesn't shift the faces of the pins
  // that come after it.
  if (isSelf) return;
  const TeamModuleScriptable& looks = *APIHandler::THIS->teamModuleScriptable;
  // Skips avatar 0, which stands for a photo.
  playerProfile->SetSprite(looks.GetAvatarSprite(chance.Next(1, int(looks.AvtarSpritePicList.size()))));
}

void FrozenQuestPlayerUI::StandAt(Vec2 place) {
  Object().SetActive(true);
  Object().SetLocalPosition(Vec3(place));
  Object().SetLocalScale(1.f);
  RemoveCanvas();
  SetScale(1);
  PlayAnimation("Default");
}

void FrozenQuestPlayerUI::SetScale(float scale) {
  // Uses only the sign of `scale`, and keeps the size of each part. Taking the absolute value
  // first makes repeated calls harmless: a part with x = -0.8 becomes 0.8 for a scale of 1, and
  // stays 0.8 if called again.
  for (const Ref<GameObject>& part : scaleParents) {
    const Vec3 now = part->LocalScale();
    part->SetLocalScale({scale > 0 ? std::abs(now.x) : -std::abs(now.x), now.y, now.z});
  }
}

void FrozenQuestPlayerUI::PlayAnimation(std::string_view id) { playerUIAnimator->Play(id); }

void FrozenQuestPlayerUI::AddCanvas() { Sorting::Of(Object()).SetOrder(kOrderInTheAir); }

void FrozenQuestPlayerUI::ChangeCanvasOrderForDrowning() { Sorting::Of(Object()).SetOrder(kOrderInTheLava); }

void FrozenQuestPlayerUI::RemoveCanvas() { Sorting::Of(Object()).SetOrder({}); }
