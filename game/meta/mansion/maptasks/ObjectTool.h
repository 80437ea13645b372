#pragma once

#include <string>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"

NAMED_ENUM(ObjectToolType, Axe, Broom, Cutter, Hammer, Hammer2, PaintBrush, Shovel, Trowel);

// For authors: reads off where a tool has been put by hand.
class MakeOverToolPositionHelper final : public Component {
 public:
  struct ToolTransformData {
    static void Describe(Description<ToolTransformData>& type);

    // In the world.
    Vec3 Position;
    // Noted, but not applied.
    Vec3 Rotation;
    // Zero is the tool's own size.
    Vec3 Scale;
  };

  static void Describe(Description<MakeOverToolPositionHelper>& type);

  void FillData();

  Ref<GameObject> ToolTrans;
  ToolTransformData Data;
};

// One appearance of a tool.
struct ObjectTool {
  static void Describe(Description<ObjectTool>& type);

  ObjectToolType ToolType = ObjectToolType::Axe;
  std::string AnimationName = "animation";
  // Real seconds.
  float ToolTurnOnDelay = 0;
  int PlayLoopCount = 1;
  MakeOverToolPositionHelper::ToolTransformData TransformData;
};
