#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class BGFitter;
class Cover;
class Image;

// The scenery behind the board. The mask of a level in parts shows the same picture, so what it hides seems not there.
class BoardBackdrop final : public Component {
 public:
  static void Describe(Description<BoardBackdrop>& type);

  // The ids go round the list of pictures.
  void Show(int bgId);
  void Fit();

 private:
  std::vector<std::string> pictures;
  Ref<Image> image;
  Ref<Cover> mask;
  Ref<BGFitter> backgroundFitter;
};
