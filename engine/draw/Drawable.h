#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/BlendMode.h"
#include "engine/math/Box.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Painter;

// The base of every component that draws. It is drawn while it runs; there is nothing to register and no hook that a
// derived class must pass on. Fields: "color", "alpha", "touch", "grey", "flash", "blend".
class Drawable : public Component {
 public:
  static void Describe(Description<Drawable>& type);

  // Around all that Draw draws, in the object's space. What lies off the screen by this box is not drawn.
  virtual Box LocalBounds() const = 0;
  // The painter comes set to the object's space, the tint and the look. It is called only when a picture is made, so
  // nothing of the game may hang on it, and it must not change the tree.
  virtual void Draw(Painter& painter) = 0;
  // Whether its sprites may hide what lies behind. Draw is then called twice for a picture.
  virtual bool MayBeOpaque() const { return false; }
  // The upright box around LocalBounds in the world.
  Box Bounds() const;

  // The tint; its `a` is Alpha. The alpha of groups above comes on top.
  Color GetColor() const { return color.WithAlpha(Alpha()); }
  void SetColor(Color tint) {
    color = tint.WithAlpha(1);
    alpha = tint.a;
  }
  float Alpha() const { return color.a * alpha; }
  void SetAlpha(float value) { SetColor(color.WithAlpha(value)); }

  // Whether it takes touches as a widget.
  bool TakesTouches() const { return touch; }
  void SetTakesTouches(bool takes) { touch = takes; }

  // The private look holds any named number or colour; one that was never set reads 0 or white. "grey" and "flash"
  // (0 to 1) and "blend" (a BlendMode's number) draw something.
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

  // Short for the same calls of Sorting on its object.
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

  // Apart, so that a template may give "color" and "alpha" in either order.
  Color color;
  float alpha = 1;
  float grey = 0;
  float flash = 0;
  BlendMode blend = BlendMode::Normal;
  bool touch = false;
  std::vector<Property> look;
};
