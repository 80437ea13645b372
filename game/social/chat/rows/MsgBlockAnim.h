#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;

// A speech balloon. It grows from its tail each time it is shown. It is golden if the sender is a VIP, a player with a
// running VIP pass.
class MsgBlockAnim final : public Component {
 public:
  static void Describe(Description<MsgBlockAnim>& type);

  void SetMsgBox(bool isVip);

  void OnEnabled() override;
  void OnDisabled() override { s.Kill(); }

  bool IsVip = false;

 private:
  Ref<Image> BackImg;
  SpritePtr NormalBox;
  // Only the second one is used. It is the balloon of a VIP.
  std::vector<SpritePtr> VipFrames;
  Tween s;
};
