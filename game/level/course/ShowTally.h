#pragma once

#include <vector>

enum class DropItemType;
template <class T>
class Description;

// What the show of a won level would still bring the live events.
struct ShowTally {
  struct Kind {
    static void Describe(Description<Kind>& type);

    DropItemType kind{};
    int cleared = 0;
    int fired = 0;
  };

  static void Describe(Description<ShowTally>& type);

  // It has shown one of them.
  void Strike(DropItemType kind, int Kind::* count);
  Kind& Of(DropItemType kind);
  int ClearedOf(DropItemType kind) const;
  // All of it, as the show would have done piece by piece.
  void Tell() const;

  std::vector<Kind> kinds;
  // The sum over its rounds.
  int movesLeft = 0;
};
