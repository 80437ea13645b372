#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Button;
class Image;

// One cell of the badge picker.
class TeamBadge final : public Component {
 public:
  static void Describe(Description<TeamBadge>& type);

  void SetImg(int iconIndex, SpritePtr badgeSprite);
  void OnClick();
  void Select();
  void DeSelect();

  int index = 0;

 private:
  Ref<Button> btn;
  Ref<Image> picture;
  Ref<GameObject> select;
};
