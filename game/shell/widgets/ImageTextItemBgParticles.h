#pragma once

#include "engine/math/Vec.h"
#include "game/shell/widgets/ImageTextItem.h"

class Rect;

// An ImageTextItem with particles behind the icon, for screens that show the player's rewards.
class ImageTextItemBgParticles final : public ImageTextItem {
 public:
  static void Describe(Description<ImageTextItemBgParticles>& type);

  void SetSize(Vec2 size);
  // These two do nothing. The particles stay as the template has set them.
  void ShowBGParticles() {}
  void HideBGParticles() {}

  Ref<GameObject> m_backgroundParticle;
  Ref<Rect> myRect;
};
