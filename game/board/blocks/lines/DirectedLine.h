#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"

// The base class for the pictures of long blocks. A template shows a block that runs upwards; RotateToDirection turns
// `RotationRoot` into the block's real direction.
class DirectedLine : public Component {
 public:
  static void Describe(Description<DirectedLine>& type);

  void RotateToDirection(BlockDirection direction);

  Ref<GameObject> RotationRoot;
  // How long the turn takes, in seconds.
  float SetRotationSpeed = 0;
  BlockDirection Direction{};
  // These two are the arguments of TestInit, with which developers can try out a picture.
  int TestCurrentLength = 0;
  BlockDirection TestDirection{};

 protected:
  virtual void OnTurned() {}
};

// A part of a long block that stays upright when the block is turned, so that the light always falls from above. If it
// has sprites, it shows the one for the block's direction.
class UprightPart final : public Component {
 public:
  static void Describe(Description<UprightPart>& type);

  void Face(BlockDirection direction);
  // Sets the length of a sprite that repeats along the block.
  void SetLength(float squares);

  // The sprites for up, down, left and right. If left and right have the same sprite, it is mirrored for left.
  std::vector<SpritePtr> sprites;
  // If above 0, Face calls SetLength with this value.
  float length = 0;

 private:
  bool liesAcross = false;
};
