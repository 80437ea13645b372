#pragma once

#include <memory>
#include <type_traits>
#include <vector>

#include "engine/time/Random.h"

class I_Weighted {
 public:
  virtual ~I_Weighted() = default;
  virtual int GetWeight() const = 0;
};

class I_Prioritised {
 public:
  virtual ~I_Prioritised() = default;
  virtual int GetPriority() const = 0;
};

// Picks items from lists. The items can be values or any kind of pointers. Functions for texts are in
// KovrinTextExtensions.h, those for objects in KovrinObjectExtensions.h.
namespace KovrinExtensionsMethods {

template <class T>
const auto& Pointee(const T& item) {
  if constexpr (requires { *item; }) {
    return *item;
  } else {
    return item;
  }
}

template <class Sequence, class F>
void ForEach(Sequence&& sequence, F action) {
  for (auto&& element : sequence) action(element);
}

// Removes and returns the element at `index`. Throws std::out_of_range if there is none.
template <class T>
T PopAt(std::vector<T>& list, int index) {
  T element = std::move(list.at(size_t(index)));
  list.erase(list.begin() + index);
  return element;
}

// Returns a random element, or a default value if the list is empty.
template <class List>
typename List::value_type GetRandomElement(const List& list) {
  return list.empty() ? typename List::value_type() : Random::Pick(list);
}

// Returns this many random elements, all with the same chance, in the order of the list. If the list is shorter,
// returns all of it.
template <class T>
std::vector<T> SelectSample(const std::vector<T>& list, int sampleCount) {
  const int count = int(list.size());
  if (count < sampleCount) return list;
  std::vector<T> sample;
  for (int i = 0; i < count && int(sample.size()) < sampleCount; ++i) {
    if (Random::Value() <= float(sampleCount - int(sample.size())) / float(count - i)) sample.push_back(list[i]);
  }
  return sample;
}

// Returns a random element. One whose GetWeight() is 2 comes twice as often as one with 1. Returns a default value if
// no weight is above 0.
template <class T>
T GetWeightedRandom(const std::vector<T>& list) {
  int total = 0;
  for (const T& item : list) total += Pointee(item).GetWeight();
  const int drawn = Random::Range(0, total);
  int sum = 0;
  for (const T& item : list) {
    sum += Pointee(item).GetWeight();
    if (drawn < sum) return item;
  }
  return T();
}

// Returns the elements that pass the filter and have the highest GetPriority() of all that do, in the order of the
// list. Elements with a priority below -1 are left out.
template <class T, class Filter>
std::vector<T> GetMostPrioritised(const std::vector<T>& list, Filter filter) {
  std::vector<T> highest;
  int maxPriority = -1;
  for (const T& item : list) {
    if (!filter(item)) continue;
    const int priority = Pointee(item).GetPriority();
    if (priority < maxPriority) continue;
    if (priority > maxPriority) highest.clear();
    maxPriority = priority;
    highest.push_back(item);
  }
  return highest;
}

template <class T>
std::vector<T> GetMostPrioritised(const std::vector<T>& list) {
  return GetMostPrioritised(list, [](const T&) { return true; });
}

}  // namespace KovrinExtensionsMethods
