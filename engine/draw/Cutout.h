#pragma once

#include "engine/objects/Component.h"

// Draws its object and all below into a texture, erases the shapes that are marked below it, and shows the rest: a
// veil with holes. With "inverse" it erases all but the shapes: a face in a round frame. It sorts as a SortingGroup
// does, and costs a texture as large as what it shows.
class Cutout final : public Component {
 public:
  static void Describe(Description<Cutout>& type);

  bool IsInverse() const { return inverse; }
  void SetInverse(bool on) { inverse = on; }

 private:
  bool inverse = false;
};

// Marks what its object and all below draw as shapes of the nearest Cutout above. They do not show themselves; their
// opacity says how much they count.
class CutoutShape final : public Component {
 public:
  // Leaves the children ordinary pictures. A Cutout on the same object then counts as the nearest.
  bool isOwnOnly = false;
  // The object's own picture is also drawn, over what the Cutout shows.
  bool isShown = false;
};
