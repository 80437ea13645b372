#pragma once

// -1, 0 or 1, as the CompareTo operations of the quests' records answer.
template <class Key>
int CompareKeys(const Key& own, const Key& other) {
  return own < other ? -1 : other < own;
}
