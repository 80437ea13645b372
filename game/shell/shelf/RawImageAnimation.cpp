/*
 * Adds speed times frame time to the picture's offset on each update, so the pace doesn't depend
 * on the frame rate.
 */
#include "game/shell/shelf/RawImageAnimation.h"

#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

REGISTER(RawImageAnimation);

void RawImageAnimation::Describe(Description<RawImageAnimation>& type) {
  type.Field("imag", &RawImageAnimation::imag).Field("moveSpeedForAxis", &RawImageAnimation::moveSpeedForAxis);
}

void RawImageAnimation::OnUpdate() { imag->SetOffset(imag->Offset() + moveSpeedForAxis * Clock::UnscaledDelta()); }
