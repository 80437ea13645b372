#pragma once

// Returns ids for pieces, pending goal counts and the effects of power-ups. In every level, the ids start at 1 again.
class UniqueIncreamentalID {
 public:
  static constexpr int Undefined = -1;

  static int GetNewId() { return generator++; }
  static void Reset() { generator = 1; }

 private:
  static inline int generator = 1;
};
