/*
 * Starts an endless scale tween on enabling and keeps its handle, so that OnDisabled can kill it.
 */
#include "game/shell/shelf/NotificationAnim.h"

#include "engine/objects/GameObject.h"
#include "game/shell/widgets/ScaleSteps.h"

REGISTER(NotificationAnim);

namespace {

constexpr ScaleStep kPulse[] = {{1.2f, 1}, {0.9f, 1}, {1.2f, 1}};

}  // namespace

void NotificationAnim::OnEnabled() { pulse = ScaleSteps(Object(), kPulse).SetLoops(Tween::kEndless, Loop::Restart); }
