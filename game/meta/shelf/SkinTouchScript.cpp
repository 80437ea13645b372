/*
 * Shifts the mesh points of a skeleton's slot that are near a target, by means of one offset per
 * point. OnStart records the points and switches the component off if the slot or its points are
 * missing. OnUpdate then changes the offsets of the points within reach and hands the whole list
 * to the slot.
 */
#include "game/meta/shelf/SkinTouchScript.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"

REGISTER(SkinTouchScript);

void SkinTouchScript::Describe(Description<SkinTouchScript>& type) {
  type.Field("skeletonAnimation", &SkinTouchScript::skeletonAnimation)
      .Field("slotName", &SkinTouchScript::slotName)
      .Field("meshName", &SkinTouchScript::meshName)
      .Field("maxDistance", &SkinTouchScript::maxDistance)
      .Field("targetTransform", &SkinTouchScript::targetTransform);
}

void SkinTouchScript::OnStart() {
  if (!skeletonAnimation || !skeletonAnimation->Slot(slotName)) {
    Log::Error("Slot '", slotName, "' not found in the skeleton.");
    return SetEnabled(false);
  }
  UpdateOriginalVertices();
  if (!originalVertices.empty()) return;
  Log::Error("Mesh attachment '", meshName, "' not found in the slot.");
  SetEnabled(false);
}

// The slot must exist, which OnStart checks first. Resetting the offsets here keeps both lists at
// the same length.
void SkinTouchScript::UpdateOriginalVertices() {
  originalVertices = skeletonAnimation->Slot(slotName)->Points();
  offsets.assign(originalVertices.size(), {});
}

void SkinTouchScript::OnUpdate() {
  SkeletonSlot* const eyeSlot = skeletonAnimation ? skeletonAnimation->Slot(slotName) : nullptr;
  if (!eyeSlot || !targetTransform) return;
  const std::vector<Vec2> points = eyeSlot->Points();
  // With another number of points, the stored points and offsets would no longer match the slot's
  // by index.
  if (points.size() != originalVertices.size()) return;
  // The points are compared in the skeleton's local space, so the target has to be brought into
  // it.
  const Vec2 target = skeletonAnimation->Object().ToLocal(targetTransform->Position()).XY();
  for (size_t i = 0; i < points.size(); ++i) {
    const float distance = (target - points[i]).Length();
    // A point out of reach keeps the offset it has.
    if (distance > maxDistance) continue;
    offsets[i] += originalVertices[i] + (target - originalVertices[i]).Normalized() * distance - points[i];
  }
  eyeSlot->SetOffsets(offsets);
}
