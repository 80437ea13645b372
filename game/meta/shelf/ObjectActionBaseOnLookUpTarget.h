#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

// Raises events in every frame that tell on which side `Target` is. Take care with up and down: DownSideEvent means
// that the target is above this object.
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
