#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;

// A speech balloon: it grows from its tail whenever it is shown, and is golden for a VIP.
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
  // A VIP's balloon is the second.
  std::vector<SpritePtr> VipFrames;
  Tween s;
};
