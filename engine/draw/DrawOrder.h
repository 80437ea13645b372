#pragma once

#include <span>
#include <vector>

#include "engine/draw/SubtreeEffect.h"

class Drawable;
class GameObject;

// What is in front of what, and what can be seen, as things stand now. None of it needs the renderer.
namespace DrawOrder {

struct Shown {
  Drawable* drawable;
  const Camera* camera;
  // In pixels from the lower left: its bounds, and what crops and the viewport leave of them.
  Box wholeBox;
  Box box;
  // The drawable's own alpha, times that of the groups above.
  float alpha;
};

// The drawables of which something shows, front to back.
std::vector<Shown> Visible();

// Sorts active objects, the one drawn last first. They need not draw anything: an object stands where a drawable of
// its own would. Each call walks the scenes once.
void SortFrontToBack(std::span<GameObject*> objects);
// The one that is drawn last; none of none.
GameObject* Last(std::span<GameObject* const> objects);

// Alpha, crop and camera as they hold for the object; its own effects count.
Inherited InheritedBy(const GameObject& object);
// The last camera that draws the object, or none.
const Camera* CameraOf(const GameObject& object);
// Whether the bounds of a drawable on the object, or without one of any below it, lie in the view of its camera.
// OnSeen follows this.
bool IsSeen(const GameObject& object);

}  // namespace DrawOrder
