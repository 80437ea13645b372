/*
 * Feeds a List from a buffer of rows. Inserting and clearing change the buffer and set a flag,
 * while the List keeps reading `shownRows`, so its indexes stay valid until OnLateUpdate copies
 * the buffer and reloads. The jump to the end comes after that, so it counts the new rows.
 */
#include "game/social/chat/rows/InfiniteScroll_Chat.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/List.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/social/chat/rows/MainMessage.h"
#include "game/social/chat/rows/SetChatHeight.h"

REGISTER(InfiniteScroll_Chat);

void InfiniteScroll_Chat::OnCreated() {
  list = Object().Get<List>();
  list->SetSource(
      {.count = [this] { return int(shownRows.size()); },
       .fill = [this](GameObject& cell, int at) { cell.Get<MainMessage>()->UpdateData(shownRows[at].data); },
       .size = [this](int at) { return shownRows[at].size; },
       .item = [this](int at) { return shownRows[at].data.get(); }});
}

void InfiniteScroll_Chat::InsertData(ScrollDataPtr data, float itemSize) {
  dataList.push_back(data);
  rows.push_back({std::move(data), itemSize});
  changed = true;
}

void InfiniteScroll_Chat::Clear() {
  dataList.clear();
  rows.clear();
  changed = true;
}

void InfiniteScroll_Chat::UpdateAllData() { stale = true; }

bool InfiniteScroll_Chat::IsAtBottom() const {
  constexpr float kNearBottom = 40;
  const Scroll& scroll = list->GetScroll();
  // A jump that is already requested counts as being at the end. Otherwise, a range of 1000 with
  // an offset of 960 still counts, but an offset of 950 does not.
  return goesToBottom || scroll.Range().y - scroll.Offset().y <= kNearBottom;
}

void InfiniteScroll_Chat::CheckForGoToBottom() {
  if (IsAtBottom()) GoToBottom();
}

void InfiniteScroll_Chat::TellOfNews() {
  // The List doesn't know rows inserted in this frame yet, so their height can't make the player
  // seem scrolled up.
  if (IsAtBottom()) return GoToBottom();
  if (SetChatHeight* const wayBack = Object().Get<SetChatHeight>()) wayBack->CountNews();
}

void InfiniteScroll_Chat::OnLateUpdate() {
  const bool redraws = std::exchange(stale, false);
  if (std::exchange(changed, false)) {
    // Compare before the copy below, which makes both sizes equal.
    if (rows.size() < shownRows.size()) IgnoreDoubleTap();
    shownRows = rows;
    list->Reload(List::KeepPlace);
  } else if (redraws) {
    list->RefreshAll();
  }
  // The request is cleared even while the player holds the list, so the view doesn't jump when
  // they let go.
  if (std::exchange(goesToBottom, false) && !list->GetScroll().IsHeld()) list->ShowItem(list->Count() - 1, 1);
}

// Call this after a tap has removed a row. The next row has moved under the player's finger, so the rows ignore taps
// for a moment. Otherwise a double tap would press a button there.
void InfiniteScroll_Chat::IgnoreDoubleTap() {
  constexpr float kSecondsOfDoubleTap = 0.3f;
  Group& lines = list->GetScroll().Content()->Object().GetOrAdd<Group>();
  lines.SetTakesTouches(false);
  Tween::After(&lines, kSecondsOfDoubleTap, [&lines] { lines.SetTakesTouches(true); }).SetUnscaled();
}
