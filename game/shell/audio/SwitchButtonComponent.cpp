#include "game/shell/audio/SwitchButtonComponent.h"

#include "engine/files/Assets.h"
#include "engine/ui/Image.h"

REGISTER(MusicButtonComponent);
REGISTER(SoundButtonComponent);

void SwitchButtonComponent::Describe(Description<SwitchButtonComponent>& type) {
  type.Field("image", &SwitchButtonComponent::image)
      .Field("enabledSprite", &SwitchButtonComponent::enabledSprite)
      .Field("disabledSprite", &SwitchButtonComponent::disabledSprite)
      .Field("mainImage", &SwitchButtonComponent::mainImage)
      .Field("enabledMainSprite", &SwitchButtonComponent::enabledMainSprite)
      .Field("disabledMainSprite", &SwitchButtonComponent::disabledMainSprite);
}

void SwitchButtonComponent::Init(bool on) {
  isEnabled = on;
  if (image) image->SetSprite(on ? enabledSprite : disabledSprite);
  if (mainImage) mainImage->SetSprite(on ? enabledMainSprite : disabledMainSprite);
}
