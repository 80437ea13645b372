/*
 * Decides which items of a row are visible and lays them out. Arrange sorts a copy of the items by
 * awaited level, cuts it after the first locked one, and switches every item on or off to match.
 * Depending on the fields it then scales the row, spaces the items around the middle and resizes
 * the frame.
 */
#include "game/shell/widgets/UnlockRow.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/GameObject.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rect.h"

REGISTER(UnlockRow);

namespace {

int AwaitedLevelOf(const Ref<GameObject>& item) { return item->Get<I_Unlockable>()->AwaitedLevel(); }

}  // namespace

void UnlockRow::Describe(Description<UnlockRow>& type) {
  type.Field("items", &UnlockRow::items)
      .Field("step", &UnlockRow::step)
      .Field("frame", &UnlockRow::frame)
      .Field("margin", &UnlockRow::margin)
      .Field("largest", &UnlockRow::largest);
}

void UnlockRow::ArrangeAround(const Component& item) {
  if (UnlockRow* const row = item.Object().GetAbove<UnlockRow>()) row->Arrange();
}

void UnlockRow::Arrange() {
  std::vector<Ref<GameObject>> shown = items;
  std::ranges::stable_sort(shown, {}, AwaitedLevelOf);
  // The level itself is the condition, so this finds the first that isn't 0. Levels 0, 12, 0, 8
  // are sorted to 0, 0, 8, 12, and 12 is cut off.
  const auto next = std::ranges::find_if(shown, AwaitedLevelOf);
  if (next != shown.end()) shown.erase(next + 1, shown.end());

  for (const Ref<GameObject>& item : items) item->SetActive(std::ranges::count(shown, item) > 0);
  if (largest > 1) FillRoom();
  if (step == Vec2()) return;
  // Three items get the offsets -1, 0 and 1 times `step`.
  const float middle = float(shown.size() - 1) / 2;
  for (size_t i = 0; i < shown.size(); ++i) {
    shown[i]->Get<Rect>()->SetAnchoredPosition(step * (float(i) - middle));
  }
  if (!frame) return;
  const int axis = step.x == 0 ? 1 : 0;
  // One part of `step` is expected to be 0, so the sum is the distance. A step of (0, -120), three
  // items and a margin of 20 give 380.
  frame->SetLength(axis, margin + std::abs(step.x + step.y) * float(shown.size()));
}

void UnlockRow::FillRoom() {
  const Vec2 room = Object().Get<Rect>()->Size();
  const Vec2 wanted = Object().Get<LayoutGroup>()->PreferredSize(room.x);
  // The tighter direction decides, and the result can be below 1.
  Object().SetLocalScale(std::min({largest, room.x / wanted.x, room.y / wanted.y}));
}

bool UnlockRow::HasAny() const {
  return std::ranges::any_of(items, [](const Ref<GameObject>& item) { return AwaitedLevelOf(item) == 0; });
}
