#pragma once

#include "engine/objects/Component.h"

// Cuts shapes out of the picture that its object and everything below it make, for example holes out of a veil. The
// shapes are marked with CutoutShape. With "inverse", only what lies inside the shapes stays, for example a face in a
// round frame. A Cutout is sorted like a SortingGroup. It needs a texture as large as the picture.
class Cutout final : public Component {
 public:
  static void Describe(Description<Cutout>& type);

  bool IsInverse() const { return inverse; }
  void SetInverse(bool on) { inverse = on; }

 private:
  bool inverse = false;
};

// Marks what its object and everything below it draw as shapes of the nearest Cutout above. Shapes are not shown
// themselves. The more opaque a shape is, the more it cuts out, or keeps if the Cutout is inverse.
class CutoutShape final : public Component {
 public:
  // If true, only the object's own picture is a shape, and its children are drawn as usual. The shape can then also
  // belong to a Cutout on the same object.
  bool isOwnOnly = false;
  // If true, the object's own picture is also shown, in front of what the Cutout shows.
  bool isShown = false;
};
