#pragma once

#include "engine/objects/Component.h"

// The base of components that affect the layout. When one is enabled, disabled or changed, the layout around it is
// worked out again.
class LayoutSetting : public Component {
 public:
  static void Describe(Description<LayoutSetting>& type);

  void OnCreated() override;
  void OnEnabled() override { Changed(); }
  void OnDisabled() override { Changed(); }

 protected:
  void Changed();
};

// Makes its widget as large as the content (text, picture, row ..). The fields "width" and "height" choose the axes,
// "min" and "max" limit the size.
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

// Keeps its widget at a fixed ratio of width to height.
class AspectFit final : public LayoutSetting {
 public:
  // Inside: the widget is as large as fits into its parent.
  // Cover: it is just large enough to cover its parent.
  // HeightFromWidth, WidthFromHeight: it keeps one length, and the other follows from the ratio.
  NAMED_ENUM_IN_CLASS(Mode, Inside, Cover, HeightFromWidth, WidthFromHeight);

  static void Describe(Description<AspectFit>& type);

  // The field "ratio". If that is 0, the ratio of the content on the same object, such as a picture.
  float Ratio() const;
  void SetMode(Mode value);

  bool FollowsParent() const { return mode == Mode::Inside || mode == Mode::Cover; }
  bool Decides(int axis) const { return mode == (axis == 0 ? Mode::WidthFromHeight : Mode::HeightFromWidth); }
  Vec2 SizeIn(Vec2 room) const;

 private:
  Mode mode = Mode::Inside;
  float ratio = 0;
};

// Tells the Row, Column or Grid around its widget how to treat it.
class LayoutItem final : public LayoutSetting {
 public:
  static void Describe(Description<LayoutItem>& type);

  // True if the layout takes no notice of this widget.
  bool IsIgnored() const { return ignore; }
  // The widget's weight when a row or column has spare length to share out. If length is missing, every widget with a
  // weight shrinks, as far as Min allows. With 0 the widget keeps its size.
  float Flexible() const { return flexible; }
  // If true, the widget is as long as its content and takes no spare length, but it shrinks if length is missing.
  bool Yields() const { return yields; }
  Vec2 Min() const { return min; }
  // Used instead of the widget's own size, on each axis where it isn't negative.
  Vec2 Preferred() const { return preferred; }
  void SetPreferred(Vec2 size);

 private:
  bool ignore = false;
  float flexible = 0;
  bool yields = false;
  Vec2 min;
  Vec2 preferred{-1, -1};
};
