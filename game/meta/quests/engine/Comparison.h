#pragma once

// Returns -1 if `own` is less than `other`, 1 if it is greater, and 0 if both are equal.
template <class Key>
int CompareKeys(const Key& own, const Key& other) {
  return own < other ? -1 : other < own;
}
