#include "engine/ui/Scrollbar.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Group.h"

REGISTER(Scrollbar);

namespace {

constexpr float kShortestHandle = 0.08f;
constexpr float kStaySeconds = 0.8f;
constexpr float kFadeSeconds = 0.3f;

}  // namespace

void Scrollbar::Describe(Description<Scrollbar>& type) {
  type.Base<Rail>()
      .Field("value", &Scrollbar::value)
      .Field("size", &Scrollbar::size)
      .Field("fade", &Scrollbar::fade)
      .Field("change", &Scrollbar::OnChanged);
}

void Scrollbar::SetValue(float newValue) {
  const float before = value;
  SetQuietly(newValue);
  if (value != before) OnChanged.Raise(value);
}

void Scrollbar::SetQuietly(float newValue) {
  if (Clamp01(newValue) == value) return;
  value = Clamp01(newValue);
  Show();
}

void Scrollbar::SetSize(float share) {
  if (Clamp01(share) == size) return;
  size = Clamp01(share);
  Show();
}

void Scrollbar::OnUpdate() {
  if (!fade || size >= 1) return;
  if (IsPressed()) movedAt = Clock::Unscaled();
  const auto resting = float(Clock::Unscaled() - movedAt);
  Object().GetOrAdd<Group>().SetAlpha(1 - InverseLerp(kStaySeconds, kStaySeconds + kFadeSeconds, resting));
}

void Scrollbar::Show() {
  movedAt = Clock::Unscaled();
  ShowHandle();
  Object().GetOrAdd<Group>().SetAlpha(size < 1 ? 1 : 0);
}

float Scrollbar::HandleLength() const { return std::max(size, kShortestHandle); }
