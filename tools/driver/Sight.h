#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Box.h"

class GameObject;

// The screen as a player sees it, and where a finger can press. All boxes and points are in pixels from the lower left
// corner.
namespace Sight {

struct Widget {
  GameObject* object;
  // The type of the component, such as "Button", "Text" or "Image".
  std::string kind;
  // The widget's own text. If it can be pressed, the first text on it, such as a button's label.
  std::string text;
  Box box;
  bool pressable;
};

// Returns the visible widgets, front to back.
std::vector<Widget> Widgets();
std::vector<std::string> Texts();
// Replaces each non-breaking space by a normal one, as people type it.
std::string AsRead(std::string_view text);

// True if the object has that name. `nameOrPath` may be a path such as "LivesPopup/refill", which also names objects
// above it in their order, but may leave out some. "(Clone)" at the end of a name may be left out too.
bool IsCalled(const GameObject& object, std::string_view nameOrPath);
// These two return visible objects, front to back: those with that name or path, and those that show exactly that text.
std::vector<GameObject*> Named(std::string_view nameOrPath);
std::vector<GameObject*> Labelled(std::string_view text);

// Returns the part of the object that is on the screen, or nothing if there is none.
std::optional<Box> BoxOf(const GameObject& object);

// `point` is where a finger can press the object. If it can't, `obstacle` says why.
struct Reach {
  std::optional<Vec2> point;
  std::string obstacle;
};
Reach ReachOf(GameObject& object);

// Returns the last three names of the object's path, without "(Clone)".
std::string ShortPath(const GameObject& object);

}  // namespace Sight
