#pragma once

#include "engine/objects/Component.h"

// A component that layouts read: they hear when it is switched or its fields are written.
class LayoutSetting : public Component {
 public:
  static void Describe(Description<LayoutSetting>& type);

  void OnCreated() override;
  void OnEnabled() override { Changed(); }
  void OnDisabled() override { Changed(); }

 protected:
  void Changed();
};

// Sizes its widget to the content (text, picture, row ...) along "width", "height" or both, between "min" and "max".
class Fit final : public LayoutSetting {
 public:
  static void Describe(Description<Fit>& type);

  bool Fits(int axis) const { return axis == 0 ? width : height; }
  float Limited(int axis, float length) const;

 private:
  bool width = true;
  bool height = true;
  Vec2 min;
  Vec2 max;
};

// Holds its widget at a ratio of width to height.
class AspectFit final : public LayoutSetting {
 public:
  // Inside: as large as fits into the parent. Cover: as small as covers it.
  NAMED_ENUM_IN_CLASS(Mode, Inside, Cover, HeightFromWidth, WidthFromHeight);

  static void Describe(Description<AspectFit>& type);

  // The widget's own ratio, else that of the picture on its object.
  float Ratio() const;
  void SetMode(Mode value);

  bool FollowsParent() const { return mode == Mode::Inside || mode == Mode::Cover; }
  bool Decides(int axis) const { return mode == (axis == 0 ? Mode::WidthFromHeight : Mode::HeightFromWidth); }
  Vec2 SizeIn(Vec2 room) const;

 private:
  Mode mode = Mode::Inside;
  float ratio = 0;
};

// What a widget asks of the Row, Column or Grid around it, beyond its size.
class LayoutItem final : public LayoutSetting {
 public:
  static void Describe(Description<LayoutItem>& type);

  // The layout passes it over.
  bool IsIgnored() const { return ignore; }
  // The weight in sharing out the length that is left over, or missing; 0 keeps the size.
  float Flexible() const { return flexible; }
  // As long as its content likes to be: it gives way when length is missing, and takes none that is left over.
  bool Yields() const { return yields; }
  Vec2 Min() const { return min; }
  // In place of the widget's own size, on each axis where it is not negative.
  Vec2 Preferred() const { return preferred; }
  void SetPreferred(Vec2 size);

 private:
  bool ignore = false;
  float flexible = 0;
  bool yields = false;
  Vec2 min;
  Vec2 preferred{-1, -1};
};
