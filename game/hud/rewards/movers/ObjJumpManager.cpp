#include "game/hud/rewards/movers/ObjJumpManager.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(ObjJumpManager);

// When an icon shrinks and when it jumps, in seconds after it has begun to pop up.
struct ObjJumpManager::Timing {
  float shrinkAt;
  float jumpAt;
  bool isUnscaled;
  bool hasSounds;
};

namespace {

constexpr size_t kManyMovers = 4;
constexpr float kScaleOfFew = 1.5f;
constexpr float kPopSeconds = 0.3f;
constexpr float kLandingScale = 0.7f;

}  // namespace

void JumpType::Describe(Description<JumpType>& description) {
  description.Field("type", &JumpType::type).Field("amount", &JumpType::amount);
}

void JumpObject::Describe(Description<JumpObject>& type) {
  type.Field("Obj", &JumpObject::Obj).Field("img", &JumpObject::img);
}

void JumpManagerSpriteSO::Describe(Description<JumpManagerSpriteSO>& type) {
  type.Field("AllRewards", &JumpManagerSpriteSO::AllRewards);
}

SpritePtr JumpManagerSpriteSO::GetRewardSprite(JumpObjType type) const {
  for (const JumpObject& entry : AllRewards) {
    if (entry.Obj.type == type) return entry.img;
  }
  return nullptr;
}

void ObjJumpManager::Describe(Description<ObjJumpManager>& type) {
  using Self = ObjJumpManager;
  type.Field("jumpPref", &Self::jumpPref)
      .Field("destinationEffect", &Self::destinationEffect)
      .Field("JumpObjHolder", &Self::JumpObjHolder)
      .Field("RewardsSprites", &Self::RewardsSprites)
      .Field("moveEaseType", &Self::moveEaseType);
}

bool ObjJumpManager::IsMoveJump(const MoverData& mover) { return mover.rewardDataType.type == JumpObjType::Move; }

void ObjJumpManager::BoosterStartMoveingSound(bool play) {
  if (play) AudioManager::Play(UIAudioClipEnum::BoosterMoveStart);
}

void ObjJumpManager::ReleaseObj(GameObject& object) { object.SetActive(false); }

void ObjJumpManager::OnEnabled() {
  Scenes::OnLoaded.AddWhileEnabled(this, &ObjJumpManager::FindCanvas);
  FindCanvas();
}

void ObjJumpManager::FindCanvas() {
  // While one scene replaces another, both have a canvas of this name. Take the one in this object's scene.
  for (Canvas* const each : Scenes::FindAll<Canvas>()) {
    GameObject& found = each->Object();
    if (found.Name() == "MainCanvas" && found.GetScene() == Object().GetScene()) canvas = &found;
  }
}

void ObjJumpManager::JumpTogether(const std::vector<MoverData>& movers, Callback<> onComplete, float /*delay*/) {
  Play(movers, {.shrinkAt = 0.6f, .jumpAt = 1, .isUnscaled = true, .hasSounds = true}, std::move(onComplete));
}

void ObjJumpManager::JumpToInSequence(const std::vector<MoverData>& movers, Callback<> onComplete) {
  Play(movers, {.shrinkAt = 0.3f, .jumpAt = 0.9f, .isUnscaled = false, .hasSounds = false}, std::move(onComplete));
}

void ObjJumpManager::Play(const std::vector<MoverData>& movers, const Timing& timing, Callback<> onComplete) {
  const Tween all = Tween::Sequence(this).SetUnscaled(timing.isUnscaled).OnComplete(std::move(onComplete));
  const float popScale = movers.size() < kManyMovers ? kScaleOfFew : 1;
  float start = 0;
  for (const MoverData& mover : movers) {
    ImageTextItem* const item = GetObjectInHolder();
    if (!item) continue;
    item->Init(RewardsSprites.GetRewardSprite(mover.rewardDataType.type),
               KovrinExtensionsMethods::ToFormat(mover.rewardDataType.amount), IsMoveJump(mover));
    const Ref<GameObject> icon = &item->Object();
    icon->SetPosition(mover.startPos);
    icon->SetLocalScale(0);

    const bool sounds = timing.hasSounds && IsMoveJump(mover);
    all.Insert(start, [sounds] { BoosterStartMoveingSound(sounds); })
        .Insert(start, Tween::Scale(icon, popScale, kPopSeconds))
        .Insert(start + timing.shrinkAt, Tween::Scale(icon, kLandingScale, mover.speed))
        .Insert(start + timing.jumpAt,
                Tween::Jump(icon, mover.targetPos, mover.jumpForce, 1, mover.speed).SetEase(moveEaseType));
    start += timing.jumpAt + mover.speed;
    all.Insert(start, [this, icon, sounds, target = mover.targetPos] {
      PlayParticleEffect(target);
      if (sounds) AudioManager::Play(UIAudioClipEnum::BoosterHit);
      if (icon) icon->Destroy();
    });
  }
}

ImageTextItem* ObjJumpManager::GetObjectInHolder() {
  if (!JumpOpjectReff) SpawnJumpHolder();
  return JumpOpjectReff ? jumpPref->Spawn<ImageTextItem>(JumpOpjectReff) : nullptr;
}

ImageTextItem* ObjJumpManager::GetObject() { return canvas ? jumpPref->Spawn<ImageTextItem>(canvas) : nullptr; }

void ObjJumpManager::SpawnJumpHolder() {
  if (canvas && JumpObjHolder) JumpOpjectReff = &JumpObjHolder->Spawn(canvas);
}

void ObjJumpManager::PlayParticleEffect(Vec3 position) {
  if (canvas) destinationEffect->Spawn(canvas).SetPosition(position);
}
