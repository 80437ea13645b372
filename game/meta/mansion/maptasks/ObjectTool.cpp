/*
 * Describes the fields of a tool use and of the authoring helper, so that they can be read and set
 * by name. FillData takes a snapshot of the helper's own object, and the result has the same type
 * as the TransformData of an ObjectTool.
 */
#include "game/meta/mansion/maptasks/ObjectTool.h"

#include "engine/objects/GameObject.h"

REGISTER(MakeOverToolPositionHelper);

void MakeOverToolPositionHelper::ToolTransformData::Describe(
    Description<MakeOverToolPositionHelper::ToolTransformData>& type) {
  type.Field("Position", &MakeOverToolPositionHelper::ToolTransformData::Position)
      .Field("Rotation", &MakeOverToolPositionHelper::ToolTransformData::Rotation)
      .Field("Scale", &MakeOverToolPositionHelper::ToolTransformData::Scale);
}

void MakeOverToolPositionHelper::Describe(Description<MakeOverToolPositionHelper>& type) {
  type.Field("Data", &MakeOverToolPositionHelper::Data).Call("FillData", &MakeOverToolPositionHelper::FillData);
}

void MakeOverToolPositionHelper::FillData() {
  ToolTrans = &Object();
  // The values are matched by position, so their order must follow the members of
  // ToolTransformData: position, rotation, scale.
  Data = {Object().LocalPosition(), Object().LocalAngles(), Object().LocalScale()};
}

void ObjectTool::Describe(Description<ObjectTool>& type) {
  type.Field("ToolType", &ObjectTool::ToolType)
      .Field("AnimationName", &ObjectTool::AnimationName)
      .Field("ToolTurnOnDelay", &ObjectTool::ToolTurnOnDelay)
      .Field("PlayLoopCount", &ObjectTool::PlayLoopCount)
      .Field("TransformData", &ObjectTool::TransformData);
}
