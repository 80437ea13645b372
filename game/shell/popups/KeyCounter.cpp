/*
 * Sets up a LockSet that counts its keys or not, and turns the held keys into a text for the log.
 */
#include "game/shell/popups/KeyCounter.h"

#include "engine/objects/Ordered.h"
#include "game/core/services/DebugClass.h"

KeyCounter::KeyCounter(bool isUniqueCount, std::string name)
    : _keys(std::move(name), isUniqueCount ? LockSet::Plain : LockSet::Counted), _isUniqueCount(isUniqueCount) {}

std::string KeyCounter::LogDictionary() const {
  OrderedMap<std::string, int> counts;
  for (const LockSet::Held& held : _keys.Holders()) ++counts[held.key];
  std::string text;
  // If "a" is held twice and "b" once, counted keys give "a:2, b:1, ". With unique keys the number
  // is 1.
  for (const auto& [key, count] : counts) text += Concat(key, ":", _isUniqueCount ? 1 : count, ", ");
  DebugClass::DebugNormalMessage("LogDictionary::: ", text);
  return text;
}
