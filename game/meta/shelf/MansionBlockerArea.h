#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Slides a blocking picture in and out.
class MansionBlockerArea final : public Component {
 public:
  // Up to Leftin it comes from below, else from above.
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
