#pragma once

// How much the device is asked to draw. Whoever has a cheaper form of an effect takes it at the lowest level.
class Quality {
 public:
  static constexpr int kLowest = 0;
  static constexpr int kHighest = 1;

  static int Level() { return level; }
  static void SetLevel(int newLevel) { level = newLevel; }

 private:
  static inline int level = kHighest;
};
