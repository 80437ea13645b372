#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Says in every frame on which side a target stands. "Down" is for a target above: this object is then the lower one.
class ObjectActionBaseOnLookUpTarget final : public Component {
 public:
  static void Describe(Description<ObjectActionBaseOnLookUpTarget>& type);

  void OnUpdate() override;

 private:
  Ref<GameObject> Target;
  Calls<> LeftSideEvent;
  Calls<> RightSideEvent;
  Calls<> UpSideEvent;
  Calls<> DownSideEvent;
};
