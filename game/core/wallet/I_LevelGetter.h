/*
 * An interface that supplies a level, and a default that always answers 0.
 */
#pragma once

#include "engine/objects/Tracked.h"

class I_LevelGetter {
 public:
  virtual ~I_LevelGetter() = default;

  virtual int GetLevel() = 0;
};

class LevelGetterDefault final : public Tracked, public I_LevelGetter {
 public:
  int GetLevel() override { return 0; }
};
