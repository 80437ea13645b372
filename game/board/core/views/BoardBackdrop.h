#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class BGFitter;
class Cover;
class Image;

// The scenery behind the board. If a level is played in parts, a mask covers the areas that are not in play. The mask
// shows the same scenery, so that nobody notices it.
class BoardBackdrop final : public Component {
 public:
  static void Describe(Description<BoardBackdrop>& type);

  // Shows the picture with this number. After the last picture, the numbers start again with the first.
  void Show(int bgId);
  void Fit();

 private:
  std::vector<std::string> pictures;
  Ref<Image> image;
  Ref<Cover> mask;
  Ref<BGFitter> backgroundFitter;
};
