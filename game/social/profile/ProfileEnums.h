#pragma once

#include "engine/objects/Enum.h"

// Stored by name, so the names must not change.
NAMED_ENUM(Gender, None, Male, Female);

// Stored by number, so the order must not change.
enum class Zodiac {
  None,
  Aquarius,
  Aries,
  Cancer,
  Capricorn,
  Gemini,
  Leo,
  Libra,
  Pisces,
  Sagittarius,
  Scorpio,
  Tarus,
  Virgo
};
