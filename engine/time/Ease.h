#pragma once

#include "engine/objects/Enum.h"

// Content files write these names in any letter case: "outBack". Keep the order In, Out, InOut in every group, because
// Eased calculates with it.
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

// Returns how much of the way is done after `share` of the time. `share` is clamped to 0 to 1, but the result can be
// outside that range with Back and Elastic.
float Eased(Ease ease, float share);

// Like Eased(ease, share), with parameters for some eases. 0 stands for the default, which is given in brackets.
//   `strength`: how far Back overshoots (1.7), the amplitude of Elastic (1), or the number of runs of Flash (1).
//               Flash runs to and fro, so with an even number it ends at the start.
//   `period`: only for Elastic (0.3).
float Eased(Ease ease, float share, float strength, float period = 0);
