#pragma once

#include <string>

#include "engine/math/Box.h"
#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"

class Component;
class GameObject;
class Rect;

namespace KovrinExtensionsMethods {

// These three use positions in the world.
float GetPositionY(const GameObject& object);
void SetPositionX(GameObject& object, float x);
void SetPositionY(GameObject& object, float y);

void SetLocalPositionZ(GameObject& object, float z);
void SetAnchoredPositionX(Rect& rect, float x);
void SetAnchoredPositionY(Rect& rect, float y);

// Returns the object's path from the root, and writes it to the log.
std::string GetHierarchyPath(const GameObject& object);
// Sets the layer of the object and of all objects below it. The layer decides which cameras draw them.
void SetLayerRecursively(GameObject& object, int layer);
// Returns the smallest box that contains the object's position and all hit areas on the object and on active objects
// below it.
Box GetMaxBoundsByCollider(const GameObject& object);

Running CallAfterNFrame(Component& host, int frames, Callback<> callback);
// Calls `callback` after this many frames, but not before the next one. Run or await the returned routine.
Routine CallAfterNFrame(int frames, Callback<> callback);

}  // namespace KovrinExtensionsMethods
