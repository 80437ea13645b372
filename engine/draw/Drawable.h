#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/BlendMode.h"
#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Painter;

// The base class of every component that draws. It is drawn while it runs, and needs no registration. Derived classes
// can override OnEnabled and the other hooks without calling the base class.
// Fields: "color", "alpha", "touch", "grey", "flash", "blend".
class Drawable : public Component {
 public:
  static void Describe(Description<Drawable>& type);

  // Returns a box around everything that Draw draws, in the object's space. If this box is off the screen, the
  // component isn't drawn.
  virtual Box LocalBounds() const = 0;
  // Draws the component. The painter is already set to the object's space, tint, grey, flash and blend mode. Draw runs
  // only when a picture is made, and may run twice, so it must not change the game's state or its objects.
  virtual void Draw(Painter& painter) = 0;
  // Whether the component may draw opaque sprites that hide what lies behind them. If true, Draw is called twice for
  // each picture: the first call only finds out what is hidden.
  virtual bool MayBeOpaque() const { return false; }
  // Returns the unrotated box around LocalBounds, in world coordinates.
  Box Bounds() const;

  // The tint. Its `a` is the same as Alpha(). The alpha of groups above the object is applied as well.
  Color GetColor() const { return color.WithAlpha(Alpha()); }
  void SetColor(Color tint) {
    color = tint.WithAlpha(1);
    alpha = tint.a;
  }
  float Alpha() const { return color.a * alpha; }
  void SetAlpha(float value) { SetColor(color.WithAlpha(value)); }

  // Whether the drawable takes touches. Only used for widgets.
  bool TakesTouches() const { return touch; }
  void SetTakesTouches(bool takes) { touch = takes; }

  // Named numbers and colours of this component. A name that was never set returns 0 or white. Only these numbers
  // change the picture: "grey" and "flash" (0 to 1), and "blend" (the number of a BlendMode).
  float GetLook(std::string_view property) const;
  void SetLook(std::string_view property, float value);
  Color GetLookColor(std::string_view property) const;
  void SetLookColor(std::string_view property, Color value);
  float Grey() const { return grey; }
  void SetGrey(float share) { grey = share; }
  float Flash() const { return flash; }
  void SetFlash(float share) { flash = share; }
  BlendMode GetBlend() const { return blend; }
  void SetBlend(BlendMode mode) { blend = mode; }

  // These four call the functions of Sorting for this component's object.
  std::string SortingLayer() const;
  void SetSortingLayer(std::string_view layer);
  int SortingOrder() const;
  void SetSortingOrder(int order);

 private:
  struct Property {
    static void Describe(Description<Property>& type);

    std::string name;
    float number = 0;
    Color color;
  };

  const Property* FindProperty(std::string_view name) const;
  Property& PropertyToSet(std::string_view name);

  // Stored separately, so that a template can set "color" and "alpha" in either order.
  Color color;
  float alpha = 1;
  float grey = 0;
  float flash = 0;
  BlendMode blend = BlendMode::Normal;
  bool touch = false;
  std::vector<Property> look;
};
