#pragma once

#include "engine/objects/Enum.h"

// Stored by its name.
enum class Gender { None, Male, Female };
ENUM_NAMES(Gender, None, Male, Female);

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
