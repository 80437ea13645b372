#pragma once

#include "engine/objects/Enum.h"

// Content names them in any letter case: "outBack". In, Out and InOut of a family stand in a row.
// clang-format off
NAMED_ENUM(Ease, Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InBack, OutBack, InOutBack,
  InElastic, OutElastic, InOutElastic,
  InBounce, OutBounce, InOutBounce,
  Flash);
// clang-format on

// How much of the way is done after `share` (0 to 1, clamped) of the time. Back and Elastic overshoot.
float Eased(Ease ease, float share);

// `strength` is the overshoot of Back (1.7 unless given), the amplitude of Elastic (1) and the number of straight runs
// of Flash (1; they go to and fro, so an even number ends at the start). `period` is that of Elastic (0.3).
// 0 means the usual.
float Eased(Ease ease, float share, float strength, float period = 0);
