#include "game/liveops/panel/ButtonRail.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/badges/ClaimMark.h"

REGISTER(ButtonRail);

namespace {

constexpr size_t kRows = 3;
// Below this level, a rail shows only two things: two buttons, or one button and the "+4" that opens the rest.
constexpr int kLevelOfAllPlaces = 15;
constexpr size_t kFirstPlaces = 2;
constexpr float kPitch = 156;
// How much closer the "+4" is to the last button than another button would be.
constexpr float kMoreRise = 26;
// The background behind the open rail reaches this far beyond the middles of the outermost buttons.
constexpr Vec2 kBackingMargin{78, 88};
constexpr float kSlideSeconds = 0.3f;

}  // namespace

void ButtonRail::Describe(Description<ButtonRail>& type) {
  type.Base<Drawer>()
      .Field("holders", &ButtonRail::holders)
      .Field("across", &ButtonRail::across)
      .Field("backing", &ButtonRail::backing)
      .Field("moreCount", &ButtonRail::moreCount)
      .Field("moreMark", &ButtonRail::moreMark);
}

bool ButtonRail::Hides(const GameObject& object) const {
  if (IsOpen() || shown.size() <= Places()) return false;
  return std::any_of(shown.begin() + std::ptrdiff_t(Places()), shown.end(),
                     [&](const Entry& entry) { return entry.button && object.IsBelow(*entry.button); });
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
      if (!button->IsActive() || !button->GetFirstBelow<Image>()) continue;
      const ClaimMark* const mark = ClaimMark::On(*button);
      found.push_back({button.get(), mark && mark->IsDue()});
    }
  }
}

size_t ButtonRail::Places() const {
  if (MyDB::GetIntData(DBKeys::Level) >= kLevelOfAllPlaces) return std::min(shown.size(), kRows);
  return shown.size() <= kFirstPlaces ? shown.size() : kFirstPlaces - 1;
}

void ButtonRail::Arrange() {
  std::erase_if(shown, [](const Entry& entry) { return !entry.button; });
  const size_t places = Places();
  if (shown.size() <= places && IsOpen()) return Close();

  const Vec2 folded{0, kMoreRise - kPitch * float(places)};
  for (size_t i = 0; i < shown.size(); ++i) {
    const bool isInSight = i < places || IsOpen();
    const size_t column = i / kRows;
    const Vec2 place{across * float(column), -kPitch * float(i % kRows)};
    Put(*shown[i].button, isInSight ? place : folded, isInSight);
  }
  placed.clear();
  for (const Entry& entry : shown) placed.push_back(entry.button);
  MarkFirst();
  PlaceMore(folded);
}

void ButtonRail::MarkFirst() {
  std::vector<GameObject*> buttons;
  for (const Entry& entry : shown) buttons.push_back(entry.button);
  const ClaimMark* const first = ClaimMark::ShowFirst(buttons);
  moreMark->SetActive(first && Hides(first->Object()));
}

// Places the "+4" below the visible buttons. Beside an open rail, the same button shows an arrow and closes the rail.
void ButtonRail::PlaceMore(Vec2 folded) {
  const size_t rest = shown.size() - Places();
  Opener().SetActive(rest > 0);
  backing->Object().SetActive(IsOpen());
  if (rest == 0) return;
  const size_t lastColumn = (shown.size() - 1) / kRows;
  const float width = std::abs(across) * float(lastColumn) + kBackingMargin.x;
  backing->SetSize(Vec2(width, kPitch * float(kRows - 1) + kBackingMargin.y) + kBackingMargin);
  moreCount->SetText(IsOpen() ? (across > 0 ? "<" : ">") : Concat("+", rest));
  const Vec2 place = IsOpen() ? Vec2(std::copysign(width, across), -kPitch) : folded;
  Tween::KillAll(Opener());
  Tween::MoveAnchored(Opener(), place, kSlideSeconds).SetEase(Ease::OutCubic).SetUnscaled();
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
  // The group owns this tween, not the button. Otherwise other code that animates the button would stop it.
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
