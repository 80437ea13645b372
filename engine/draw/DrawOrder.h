#pragma once

#include <span>
#include <vector>

#include "engine/draw/SubtreeEffect.h"

class Drawable;
class GameObject;

// Tells what is in front of what, and what can be seen at the moment. Works without the renderer.
namespace DrawOrder {

struct Shown {
  Drawable* drawable;
  const Camera* camera;
  // `wholeBox` is the box around the drawable. `box` is the part of it that crops and the viewport leave visible. Both
  // are in pixels from the lower left.
  Box wholeBox;
  Box box;
  // The drawable's own alpha, times that of the groups above.
  float alpha;
};

// Returns the drawables that are on the screen at least in part, from front to back. They can still be hidden behind
// others.
std::vector<Shown> Visible();

// Sorts active objects from front to back. They don't need to draw anything: each is sorted as if it had a drawable.
// Every call walks through all scenes once.
void SortFrontToBack(std::span<GameObject*> objects);
// Returns the object in front of all others, or null if there are no objects.
GameObject* Frontmost(std::span<GameObject* const> objects);

// Returns the alpha, crop and camera that apply to the object, including the effects of its own components.
Inherited InheritedBy(const GameObject& object);
// Returns the camera that draws the object, or null. If there are several, returns the one that draws last.
const Camera* CameraOf(const GameObject& object);
// Whether the object is on the screen at least in part, judged by the bounds of its drawables. If the object itself has
// no drawable, those below it count. Component::OnSeen reports changes of this.
bool IsSeen(const GameObject& object);

}  // namespace DrawOrder
