/*
 * Small helpers for hashing names, working with lists, changing one part of a vector or color, and
 * handling enum values. They keep no state of their own. The vector and color helpers return a
 * changed copy, while those that take a GameObject or Drawable change the object itself.
 */
#pragma once

#include <algorithm>
#include <numeric>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/objects/Enum.h"
#include "engine/time/Random.h"

class Camera;
class Drawable;
class GameObject;

namespace tilematch {

// Returns a hash that is the same in every run and on every machine. The records in the save are found by it.
constexpr int StableHash(std::string_view text) {
  uint32_t hash = 2166136261u;
  // This is 32-bit FNV-1a: xor in a byte, then multiply and let the product wrap. The cast to
  // uint8_t gives the same hash whether char is signed or not.
  for (const char letter : text) hash = (hash ^ uint8_t(letter)) * 16777619u;
  // Hashes above the range of int come out negative.
  return int(hash);
}

namespace CoreExtensions {

template <class List>
void Shuffle(List& list) {
  Random::Shuffle(list);
}
// The list must not be empty.
template <class List>
decltype(auto) GetRandomItem(List& list) {
  return Random::Pick(list);
}
template <class List>
decltype(auto) GetByIndexOrRandom(List& list, int index) {
  // An index outside the list, such as -1 or 3 for three items, gives a random item, so the list
  // must not be empty then.
  return index >= 0 && index < std::ssize(list) ? list[index] : GetRandomItem(list);
}
template <class List>
bool IsNullOrEmpty(const List* list) {
  return !list || std::empty(*list);
}

template <class T>
T Sum(const std::vector<T>& list) {
  // An empty list gives T(), which is zero for numbers.
  return std::accumulate(list.begin(), list.end(), T());
}

GameObject& ResetLocal(GameObject& transform);
GameObject& ResetGlobal(GameObject& transform);

constexpr Vec3 SetX(Vec3 vector, float value) { return {value, vector.y, vector.z}; }
constexpr Vec3 SetY(Vec3 vector, float value) { return {vector.x, value, vector.z}; }
constexpr Vec3 SetZ(Vec3 vector, float value) { return {vector.x, vector.y, value}; }
constexpr Vec3 AddToX(Vec3 vector, float value) { return SetX(vector, vector.x + value); }
constexpr Vec3 AddToY(Vec3 vector, float value) { return SetY(vector, vector.y + value); }
constexpr Vec3 AddToZ(Vec3 vector, float value) { return SetZ(vector, vector.z + value); }
constexpr Vec3 ToVector3(float number) { return Vec3::All(number); }
// Here `alpha` is from 0 to 1. The argument's type picks the overload: 1.0f is opaque, but a plain
// 1 goes to the int version and gives 1/255.
constexpr Color SetAlpha(Color color, float alpha) { return color.WithAlpha(alpha); }
// `alpha` is from 0 to 255.
constexpr Color SetAlpha(Color color, int alpha) { return color.WithAlpha(float(alpha) / 255); }
Drawable& SetAlpha(Drawable& graphic, float alpha);

}  // namespace CoreExtensions

namespace EnumUtils {

template <class E>
E GetDefaultEnum() {
  // This is the first value in the enum's list, which need not be the one equal to zero.
  return EnumValues<E>().front();
}
template <class E>
E GetRandomEnum() {
  const std::vector<E> values = EnumValues<E>();
  return Random::Pick(values);
}
template <class E>
bool IsEnumValid(E value) {
  return std::ranges::count(EnumValues<E>(), value) > 0;
}

}  // namespace EnumUtils

namespace UIUtils {

bool IsWideScreen(const Camera& camera);

}  // namespace UIUtils

}  // namespace tilematch
