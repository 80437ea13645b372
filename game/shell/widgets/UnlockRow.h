#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Rect;

// One of several things that come with the levels, such as a tool.
class I_Unlockable {
 public:
  virtual ~I_Unlockable() = default;
  // The level that brings it; 0 once the player has it.
  virtual int AwaitedLevel() const = 0;
};

// The one rule for what levels unlock: a row shows what the player has, and behind it the next thing only. The items
// wear part/awaited while they are locked, and call Arrange when they have learned whether they are.
class UnlockRow final : public Component {
 public:
  static void Describe(Description<UnlockRow>& type);

  // Arranges the row that the item belongs to, if any.
  static void ArrangeAround(const Component& item);
  void Arrange();
  // Whether the player has any of them.
  bool HasAny() const;

 private:
  void FillRoom();

  // In their order. Their anchor is the middle of the row.
  std::vector<Ref<GameObject>> items;
  // From one item to the next. Without it they stay where they are.
  Vec2 step;
  // Grows with the row: it is as long as its items and this.
  Ref<Rect> frame;
  float margin = 0;
  // Few of them fill the room of their layout, drawn up to so many times as large.
  float largest = 1;
};
