/*
 * Extends ImageTextItem with a rectangle that can be resized and a reference to the particle
 * object, both set by the template.
 */
#include "game/shell/widgets/ImageTextItemBgParticles.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(ImageTextItemBgParticles);

void ImageTextItemBgParticles::Describe(Description<ImageTextItemBgParticles>& type) {
  type.Base<ImageTextItem>()
      .Field("m_backgroundParticle", &ImageTextItemBgParticles::m_backgroundParticle)
      .Field("myRect", &ImageTextItemBgParticles::myRect);
}

void ImageTextItemBgParticles::SetSize(Vec2 size) { myRect->SetSize(size); }
