#include "game/liveops/panel/ButtonRail.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"

REGISTER(ButtonRail);

namespace {

constexpr size_t kPlaces = 5;
constexpr float kPitch = 140;
constexpr Vec2 kBackingOfOne{144, 164};
constexpr float kSlideSeconds = 0.3f;
constexpr double kUnfoldedSeconds = 6;

bool ShowsMark(const GameObject& object) {
  if (!object.IsActive()) return false;
  if (object.Name() == "mark" || object.Name() == "badge") return true;
  return std::ranges::any_of(object.ChildList(), [](const auto& child) { return ShowsMark(*child); });
}

// What has no end comes after all that has one, and what is over comes last.
int64_t EndOf(const GameObject& button) {
  const auto* const timer = button.GetFirstBelow<WeekMonthlyEventTimer>();
  if (!timer || timer->schedule.timerType == TimerType::None) return INT64_MAX - 1;
  const DateTime end = timer->GetEventEndDateTime();
  const bool isOver = timer->schedule.timerType != TimerType::Specific && end < timer->GetTimeNow();
  return isOver ? INT64_MAX : end.Ticks();
}

}  // namespace

void ButtonRail::Describe(Description<ButtonRail>& type) {
  type.Field("holders", &ButtonRail::holders)
      .Field("across", &ButtonRail::across)
      .Field("backing", &ButtonRail::backing)
      .Field("more", &ButtonRail::more)
      .Field("moreCount", &ButtonRail::moreCount)
      .Field("moreMark", &ButtonRail::moreMark)
      .Call("ToggleRest", &ButtonRail::ToggleRest);
}

bool ButtonRail::Hides(const GameObject& object) const {
  if (isUnfolded || ranked.size() <= kPlaces) return false;
  return std::any_of(ranked.begin() + kPlaces, ranked.end(),
                     [&](const Entry& entry) { return entry.button && object.IsBelow(*entry.button); });
}

void ButtonRail::ToggleRest() {
  isUnfolded = !isUnfolded;
  folding.Stop();
  if (isUnfolded) folding = RunAlways(FoldLater());
  Arrange();
}

Routine ButtonRail::FoldLater() {
  co_await RealSeconds(kUnfoldedSeconds);
  isUnfolded = false;
  CollectShown(shown);
  Arrange();
}

void ButtonRail::OnLateUpdate() {
  CollectShown(scratch);
  if (scratch == shown) return;
  shown.swap(scratch);
  Arrange();
}

void ButtonRail::CollectShown(std::vector<Entry>& found) const {
  found.clear();
  for (const Ref<GameObject>& holder : holders) {
    if (!holder->IsActive()) continue;
    for (const auto& button : holder->ChildList()) {
      if (button->IsActive() && button->GetFirstBelow<Image>()) found.push_back({button.get(), ShowsMark(*button)});
    }
  }
}

void ButtonRail::Arrange() {
  ranked = shown;
  std::erase_if(ranked, [](const Entry& entry) { return !entry.button; });
  std::ranges::stable_sort(ranked, {},
                           [](const Entry& entry) { return std::pair(!entry.hasMark, EndOf(*entry.button)); });
  if (ranked.size() <= kPlaces) isUnfolded = false;

  const Vec2 folded{across * 0.62f, -kPitch * 2};
  for (size_t i = 0; i < ranked.size(); ++i) {
    const bool isInSight = i < kPlaces || isUnfolded;
    const Vec2 place{across * float(i / kPlaces), -kPitch * float(i % kPlaces)};
    Put(*ranked[i].button, isInSight ? place : folded, isInSight);
  }
  placed.clear();
  for (const Entry& entry : ranked) placed.push_back(entry.button);

  const size_t inSight = isUnfolded ? ranked.size() : std::min(ranked.size(), kPlaces);
  ShowBehind(inSight);
  const size_t rest = ranked.size() - std::min(ranked.size(), kPlaces);
  more->SetActive(rest > 0);
  if (rest == 0) return;
  moreCount->SetText(isUnfolded ? (across > 0 ? "<" : ">") : Concat("+", rest));
  moreMark->SetActive(!isUnfolded && ranked[kPlaces].hasMark);
  Tween::KillAll(more);
  Tween::MoveAnchored(more, folded + Vec2(across * float((inSight - 1) / kPlaces), 0), kSlideSeconds)
      .SetEase(Ease::OutCubic)
      .SetUnscaled();
}

void ButtonRail::Put(GameObject& button, Vec2 place, bool isInSight) const {
  Group& group = button.GetOrAdd<Group>();
  Rect& rect = *button.Get<Rect>();
  group.SetTakesTouches(isInSight);
  Tween::KillAll(&group);
  if (std::ranges::find(placed, Ref<GameObject>(&button)) == placed.end()) {
    rect.SetAnchoredPosition(place);
    return group.SetAlpha(isInSight ? 1 : 0);
  }
  // The group owns the glide, so that whoever makes the button bounce does not end it.
  const Vec2 from = rect.AnchoredPosition();
  const float alpha = group.Alpha();
  Tween::Value(&group, 0.f, 1.f, kSlideSeconds,
               [&group, &rect, from, place, alpha, isInSight](float done) {
                 rect.SetAnchoredPosition(Lerp(from, place, done));
                 group.SetAlpha(std::lerp(alpha, isInSight ? 1.f : 0.f, done));
               })
      .SetEase(Ease::OutCubic)
      .SetUnscaled();
}

void ButtonRail::ShowBehind(size_t count) const {
  backing->Object().SetActive(count > 0);
  if (count == 0) return;
  const Vec2 size = kBackingOfOne +
                    Vec2(std::abs(across) * float((count - 1) / kPlaces), kPitch * float(std::min(count, kPlaces) - 1));
  Tween::KillAll(backing);
  Tween::Size(backing, size, kSlideSeconds).SetEase(Ease::OutCubic).SetUnscaled();
}
