#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Image;

// The dots below a carousel, which show the page that it is on.
class AutoScrollDotManager final : public Component {
 public:
  static void Describe(Description<AutoScrollDotManager>& type);

  void UpdateDot(int index);

 private:
  std::vector<Ref<Image>> dots;
  Color defaultColor;
  Color highlightedColor;
};
