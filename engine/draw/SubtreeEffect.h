#pragma once

#include <optional>

#include "engine/math/Box.h"

class Camera;
class GameObject;

// What an object takes over from those above it, and hands on.
struct Inherited {
  // Multiplies the alpha of every drawable.
  float alpha = 1;
  // In the world; nothing shows outside it.
  std::optional<Box> crop;
  // The only camera that draws it, as below a canvas. Without one: each camera that has the object's channel.
  const Camera* camera = nullptr;
};

// For a component that changes how its object and all below are drawn, while it runs: Group, Canvas, Crop.
class SubtreeEffect {
 public:
  virtual void Affect(Inherited& inherited) const = 0;

 protected:
  ~SubtreeEffect() = default;
};

// For the component that makes its object a widget and gives it a rectangle: Rect. Crop, Cover and Scratch fill it.
class WidgetBox {
 public:
  // A box of `size` around the object; without a size the widget's, and none for an object that is no widget.
  static std::optional<Box> Of(const GameObject& object, std::optional<Vec2> size);

  // In the object's space.
  virtual Box LocalBox() const = 0;

 protected:
  ~WidgetBox() = default;
};
