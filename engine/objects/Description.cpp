/*
 * Converts an Argument to the parameter type of a described method, with 0, an empty text or null
 * where nothing fits, and stores the type descriptions for the life of the program.
 */
#include "engine/objects/Description.h"

#include <deque>
#include <mutex>

#include "engine/objects/GameObject.h"

float detail::NumberOf(const Argument& argument) {
  const float* const number = std::get_if<float>(&argument);
  return number ? *number : float(IntegerOf(argument));
}

int detail::IntegerOf(const Argument& argument) {
  if (const int* const integer = std::get_if<int>(&argument)) return *integer;
  if (const bool* const flag = std::get_if<bool>(&argument)) return *flag;
  const float* const number = std::get_if<float>(&argument);
  return number ? int(*number) : 0;
}

std::string detail::TextOf(const Argument& argument) {
  if (const int* const integer = std::get_if<int>(&argument)) return std::to_string(*integer);
  const std::string* const text = std::get_if<std::string>(&argument);
  return text ? *text : std::string();
}

Tracked* detail::ObjectOf(const Argument& argument, bool (*fits)(Tracked*)) {
  const auto* const ref = std::get_if<Ref<GameObject>>(&argument);
  GameObject* const object = ref ? ref->Get() : nullptr;
  return object ? object->FindPart(fits) : nullptr;
}

const TypeInfo& detail::KeepTypeInfo(void (*fill)(TypeInfo&)) {
  static std::mutex mutex;
  static auto* const types = new std::deque<TypeInfo>();
  TypeInfo type;
  // Runs before the lock is taken, because describing a class may describe its base through this
  // same function, which would deadlock.
  fill(type);
  const std::scoped_lock lock(mutex);
  // A deque leaves its elements in place as it grows, so references given out earlier stay valid.
  return types->emplace_back(std::move(type));
}
