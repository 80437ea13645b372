#pragma once

// How much the device can draw. The game sets the lowest level on weak devices, so that effects can choose a cheaper
// form. No effect reads the level yet.
class Quality {
 public:
  static constexpr int kLowest = 0;
  static constexpr int kHighest = 1;

  static int Level() { return level; }
  static void SetLevel(int newLevel) { level = newLevel; }

 private:
  static inline int level = kHighest;
};
