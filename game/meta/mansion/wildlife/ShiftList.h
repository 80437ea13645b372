#pragma once

#include <algorithm>
#include <vector>

// Rotates lists; a shift of the whole length or more changes nothing.
namespace ShiftList {

template <class T>
std::vector<T> ShiftLeft(std::vector<T> list, size_t shiftBy) {
  if (shiftBy < list.size()) std::ranges::rotate(list, list.begin() + shiftBy);
  return list;
}

template <class T>
std::vector<T> ShiftRight(std::vector<T> list, size_t shiftBy) {
  if (shiftBy < list.size()) std::ranges::rotate(list, list.end() - shiftBy);
  return list;
}

}  // namespace ShiftList
