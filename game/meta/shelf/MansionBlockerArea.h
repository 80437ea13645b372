#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Slides `image` in from above or below, and out again.
class MansionBlockerArea final : public Component {
 public:
  // The image comes from below for None, Left and Leftin, and from above for all others.
  NAMED_ENUM_IN_CLASS(Side, None = 0, Left = 10, Leftin = 20, LeftLast = 30, Right = 40, Rightin = 50, RightLast = 60);

  static void Describe(Description<MansionBlockerArea>& type);

  void Enter(Callback<> callback);
  void Exit(Callback<> callback);

 private:
  float AwayY() const;

  Side side = Side::None;
  Ref<GameObject> image;
  bool isEntered = false;
  float positionY = 0;
};
