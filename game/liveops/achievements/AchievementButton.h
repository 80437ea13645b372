#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Image;

// The main screen's button that opens the list of achievements. It has a mark while the player can claim a prize there.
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
