#pragma once

#include <string>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"

NAMED_ENUM(ObjectToolType, Axe, Broom, Cutter, Hammer, Hammer2, PaintBrush, Shovel, Trowel);

// For authors: reads the position of a tool that was placed by hand, so that it can be copied into an ObjectTool.
class MakeOverToolPositionHelper final : public Component {
 public:
  struct ToolTransformData {
    static void Describe(Description<ToolTransformData>& type);

    // The world position at which the tool appears.
    Vec3 Position;
    // FillData notes this, but nothing uses it: tools appear without a rotation.
    Vec3 Rotation;
    // Zero means a scale of 1.
    Vec3 Scale;
  };

  static void Describe(Description<MakeOverToolPositionHelper>& type);

  void FillData();

  Ref<GameObject> ToolTrans;
  ToolTransformData Data;
};

// One use of a tool in a scene: which tool appears, where, and how often its animation plays.
struct ObjectTool {
  static void Describe(Description<ObjectTool>& type);

  ObjectToolType ToolType = ObjectToolType::Axe;
  std::string AnimationName = "animation";
  // The delay before the tool appears, in unscaled seconds.
  float ToolTurnOnDelay = 0;
  int PlayLoopCount = 1;
  MakeOverToolPositionHelper::ToolTransformData TransformData;
};
