#pragma once

// The ids of board models, pending goal counts and hits. They start anew with every level.
class UniqueIncreamentalID {
 public:
  static constexpr int Undefined = -1;

  static int GetNewId() { return generator++; }
  static void Reset() { generator = 1; }

 private:
  static inline int generator = 1;
};
