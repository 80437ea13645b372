#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// The numbered marker on the vine below a cell.
class HarvestRoundBlock final : public Component {
 public:
  static void Describe(Description<HarvestRoundBlock>& type);

  // `reached` is the main track's cell.
  void Show(int id, int reached);
  void PlayRoundGreen();

 private:
  Ref<Image> RoundBlockImage;
  Ref<Text> RoundBlockText;
  SpritePtr Collected;
  SpritePtr Current;
  SpritePtr LockedLine;
};
