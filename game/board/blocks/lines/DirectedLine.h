#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

// The picture of a long block. Its template is laid out upwards, and `RotationRoot` turns it the way the block runs.
class DirectedLine : public Component {
 public:
  static void Describe(Description<DirectedLine>& type);

  void RotateToDirection(BlockDirection direction);

  Ref<GameObject> RotationRoot;
  // Seconds.
  float SetRotationSpeed = 0;
  BlockDirection Direction{};
  // For trying it out in the developer panels.
  int TestCurrentLength = 0;
  BlockDirection TestDirection{};

 protected:
  virtual void OnTurned() {}
};

// A part of a long block that stays upright when the block is turned, so that the light always falls from above.
// Its sprite, if it has one, is exchanged for the one drawn for that direction.
class UprightPart final : public Component {
 public:
  static void Describe(Description<UprightPart>& type);

  void Face(BlockDirection direction);
  // Of a sprite that repeats along the block.
  void SetLength(float squares);

  // Up, down, left, right. One that serves for both sides is mirrored on the left.
  std::vector<SpritePtr> sprites;
  // Above 0, the template's SetLength.
  float length = 0;

 private:
  bool liesAcross = false;
};
