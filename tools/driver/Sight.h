#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Box.h"

class GameObject;

// The screen as a player sees it and a finger meets it. Boxes and points are pixels from the lower left.
namespace Sight {

struct Widget {
  GameObject* object;
  // "Button", "Text", "Image" ...
  std::string kind;
  // Its own; for something to press, the first one on it.
  std::string text;
  Box box;
  bool pressable;
};

// Front to back.
std::vector<Widget> Widgets();
std::vector<std::string> Texts();
// The text as it is read and typed: a blank that ties two words looks like any other.
std::string AsRead(std::string_view text);

// Whether the object is called so. A path names objects above it, in order, and may leave out any; so may "(Clone)".
bool IsCalled(const GameObject& object, std::string_view nameOrPath);
// The visible objects of that name, or that show this very text, front to back.
std::vector<GameObject*> Named(std::string_view nameOrPath);
std::vector<GameObject*> Labelled(std::string_view text);

// The part of it that is on the screen; none when nothing is.
std::optional<Box> BoxOf(const GameObject& object);

// Where a finger can press the object, or else why it cannot.
struct Reach {
  std::optional<Vec2> point;
  std::string obstacle;
};
Reach ReachOf(GameObject& object);

// The last names of its path, without "(Clone)".
std::string ShortPath(const GameObject& object);

}  // namespace Sight
