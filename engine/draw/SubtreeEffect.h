#pragma once

#include <optional>

#include "engine/math/Box.h"

class Camera;
class GameObject;

// What an object inherits from those above it when it is drawn, and passes on to its children.
struct Inherited {
  // Multiplies the alpha of every drawable.
  float alpha = 1;
  // In world coordinates. Nothing outside this box is shown.
  std::optional<Box> crop;
  // The only camera that draws the object. Canvas sets it for everything below the canvas. If null, every camera that
  // has the object's channel draws it.
  const Camera* camera = nullptr;
};

// The base class of components that change how their object and everything below it is drawn: Group, Canvas, Crop.
class SubtreeEffect {
 public:
  virtual void Affect(Inherited& inherited) const = 0;

 protected:
  ~SubtreeEffect() = default;
};

// The base class of Rect, which makes its object a widget and gives it a rectangle. This folder uses WidgetBox because
// it can't include engine/ui. Crop, Cover and Scratch fill the rectangle.
class WidgetBox {
 public:
  // Returns a box of `size` around the object. Without a size, returns the widget's rectangle, or nothing if the object
  // isn't a widget.
  static std::optional<Box> Of(const GameObject& object, std::optional<Vec2> size);

  // In the object's space.
  virtual Box LocalBox() const = 0;

 protected:
  ~WidgetBox() = default;
};
