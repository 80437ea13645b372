#pragma once

#include "engine/math/Vec.h"
#include "game/shell/widgets/ImageTextItem.h"

class Rect;

// The moving item of the ribbon, chest and episode reward screens.
class ImageTextItemBgParticles final : public ImageTextItem {
 public:
  static void Describe(Description<ImageTextItemBgParticles>& type);

  void SetSize(Vec2 size);
  // The particles stay as the template has them.
  void ShowBGParticles() {}
  void HideBGParticles() {}

  Ref<GameObject> m_backgroundParticle;
  Ref<Rect> myRect;
};
