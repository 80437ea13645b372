#pragma once

#include <memory>

#include "engine/objects/Callback.h"

class BaseTimer;
class Component;
class Text;

// The wait between two requests, counted from a moment in ticks that the key-value store holds.
class RestTime {
 public:
  explicit RestTime(const char* key);
  ~RestTime();

  // -1 when none is stored.
  int64_t StoredTicks() const;
  static void StoreNow(const char* key);
  // Counts down in the text until `over`. False when the rest has ended, or there never was a request.
  bool Show(Component& host, int64_t ticks, float minutes, Text& text, const Callback<>& over);

 private:
  const char* key;
  std::unique_ptr<BaseTimer> timer;
};
