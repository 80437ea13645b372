#include "game/social/chat/rows/MsgBlockAnim.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(MsgBlockAnim);

namespace {

constexpr Vec3 kFoldedBalloon{0.01f, 1, 1};
constexpr float kGrowSeconds = 0.2f;

}  // namespace

void MsgBlockAnim::Describe(Description<MsgBlockAnim>& type) {
  type.Field("BackImg", &MsgBlockAnim::BackImg)
      .Field("NormalBox", &MsgBlockAnim::NormalBox)
      .Field("VipFrames", &MsgBlockAnim::VipFrames);
}

void MsgBlockAnim::SetMsgBox(bool isVip) {
  IsVip = isVip;
  if (BackImg && NormalBox) BackImg->SetSprite(isVip && VipFrames.size() >= 2 ? VipFrames[1] : NormalBox);
}

void MsgBlockAnim::OnEnabled() {
  s.Kill();
  // If the list reloads, it ends the tweens of its rows. Without this, the balloon would stay half grown.
  s = Tween::Scale(Object(), 1.f, kGrowSeconds).From(kFoldedBalloon).SetEase(Ease::Linear).OnKill(this, [this] {
    Object().SetLocalScale(1);
  });
}
