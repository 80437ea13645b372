/*
 * Keeps a shared list of the enabled counters, in the order in which they were enabled. InView
 * returns the last one, and callers can ask it for its icon's position or let the icon hop.
 */
#include "game/hud/tweens/WindowPurse.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(WindowPurse);

namespace {

constexpr float kHopScale = 1.3f;
constexpr float kGrowSeconds = 0.12f;
constexpr float kShrinkSeconds = 0.15f;

}  // namespace

void WindowPurse::Describe(Description<WindowPurse>& type) { type.Field("icon", &WindowPurse::icon); }

Ref<WindowPurse> WindowPurse::InView() {
  std::erase_if(enabled, [](const Ref<WindowPurse>& purse) { return !purse; });
  return enabled.empty() ? nullptr : enabled.back();
}

void WindowPurse::OnDisabled() {
  // Windows may close in any order, so the entry is searched for instead of taking the last.
  std::erase_if(enabled, [this](const Ref<WindowPurse>& purse) { return purse.Get() == this; });
}

Vec3 WindowPurse::Place() const { return icon->Get<Rect>()->WorldCenter(); }

void WindowPurse::Hop() {
  // Stops a hop that is still running, which would otherwise go on changing the same scale.
  Tween::KillAll(icon);
  icon->SetLocalScale(1);
  Tween::Sequence(icon)
      .Append(Tween::Scale(icon, kHopScale, kGrowSeconds))
      .Append(Tween::Scale(icon, 1, kShrinkSeconds))
      .SetUnscaled();
}
