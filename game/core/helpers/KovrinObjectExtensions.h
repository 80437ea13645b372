#pragma once

#include <string>

#include "engine/math/Box.h"
#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"

class Component;
class GameObject;
class Rect;

namespace KovrinExtensionsMethods {

// In the world.
float GetPositionY(const GameObject& object);
void SetPositionX(GameObject& object, float x);
void SetPositionY(GameObject& object, float y);

void SetLocalPositionZ(GameObject& object, float z);
void SetAnchoredPositionX(Rect& rect, float x);
void SetAnchoredPositionY(Rect& rect, float y);

// The object's path from the root; also writes it to the log.
std::string GetHierarchyPath(const GameObject& object);
// The layer is the channel by which cameras choose what they draw.
void SetLayerRecursively(GameObject& object, int layer);
// Around the object's position and the hit areas on it and its active descendants.
Box GetMaxBoundsByCollider(const GameObject& object);

Running CallAfterNFrame(Component& host, int frames, Callback<> callback);
// Not started. A count of 0 or less calls in the next frame.
Routine CallAfterNFrame(int frames, Callback<> callback);

}  // namespace KovrinExtensionsMethods
