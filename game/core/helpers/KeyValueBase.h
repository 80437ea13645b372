/*
 * Pairs a key with a value of any two default-constructible types, and describes both as named
 * fields. The variant with two texts adds one more field to those of its base.
 */
#pragma once

#include <string>
#include <utility>

#include "engine/objects/Description.h"

template <class TKey, class TVal>
struct KeyValueBase {
  static void Describe(Description<KeyValueBase>& type) {
    type.Field("Key", &KeyValueBase::Key).Field("Value", &KeyValueBase::Value);
  }

  KeyValueBase() = default;
  KeyValueBase(TKey key, TVal value) : Key(std::move(key)), Value(std::move(value)) {}
  bool operator==(const KeyValueBase&) const = default;

  TKey Key{};
  TVal Value{};
};

using KeyValueStr_Int = KeyValueBase<std::string, int>;

struct KeyValueStr_Str : KeyValueBase<std::string, std::string> {
  static void Describe(Description<KeyValueStr_Str>& type) {
    type.Base<KeyValueBase>().Field("UniqueKey", &KeyValueStr_Str::UniqueKey);
  }

  using KeyValueBase::KeyValueBase;

  /* The inherited constructors leave this empty, and the inherited comparison looks only at Key
     and Value. */
  std::string UniqueKey;
};
