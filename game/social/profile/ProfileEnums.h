#pragma once

#include "engine/objects/Enum.h"

// Stored by its name.
NAMED_ENUM(Gender, None, Male, Female);

// Stored by its number.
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
