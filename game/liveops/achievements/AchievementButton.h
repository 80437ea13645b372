#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Image;

// The main screen's way to the list, with a mark while something can be claimed.
class AchievementButton final : public Component {
 public:
  static void Describe(Description<AchievementButton>& type);

  void OnStart() override { Init(); }

 private:
  void Init();
  void SetNotification();
  void OnAchievementButtonClick();

  Ref<Image> _iconImage;
  SpritePtr _lockIconSprite;
  SpritePtr _unlockIconSprite;
  Ref<GameObject> _notifiactionGO;
};
