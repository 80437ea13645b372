#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// The numbered marker on the vine below a cell.
class HarvestRoundBlock final : public Component {
 public:
  static void Describe(Description<HarvestRoundBlock>& type);

  // `id` is the number of the cell above this marker, `reached` that of the main track's active cell.
  void Show(int id, int reached);
  void PlayRoundGreen();

 private:
  Ref<Image> RoundBlockImage;
  Ref<Text> RoundBlockText;
  SpritePtr Collected;
  SpritePtr Current;
  SpritePtr LockedLine;
};
