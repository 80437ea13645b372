#pragma once

#include "engine/objects/Component.h"

class Image;

// Shows the picture `img` only while `p` has children.
class GridViewOffImage final : public Component {
 public:
  static void Describe(Description<GridViewOffImage>& type);

  void OnUpdate() override;

 private:
  Ref<GameObject> p;
  Ref<Image> img;
};
