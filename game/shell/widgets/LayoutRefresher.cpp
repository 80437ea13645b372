/*
 * Brings nested layouts up to date within one call, instead of leaving them to later layout
 * passes. A refresh starts by a direct call, by the shared event or when the component is enabled.
 * Refreshers listed by another one are claimed by it, so that the event does not refresh them
 * twice.
 */
#include "game/shell/widgets/LayoutRefresher.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Column.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Row.h"

REGISTER(LayoutRefresher);

namespace {

// Returns the entries whose object is active. Also removes null entries from `list`.
template <class T>
std::vector<Ref<T>> ActiveOf(std::vector<Ref<T>>& list) {
  // Null entries leave the caller's list for good. Inactive ones are only left out of the copy, so
  // they take part again once they are active.
  std::erase_if(list, [](const Ref<T>& entry) { return !entry; });
  std::vector<Ref<T>> active = list;
  std::erase_if(active, [](const Ref<T>& entry) { return !entry->Object().IsActiveInTree(); });
  return active;
}

template <class T>
void Settle(const std::vector<Ref<T>>& layouts) {
  for (const Ref<T>& layout : layouts) {
    Layout::Changed(layout->Object());
    Layout::SettleNow(layout->Object());
  }
}

}  // namespace

void LayoutRefresher::Describe(Description<LayoutRefresher>& type) {
  type.Field("verticalLayoutGroups", &LayoutRefresher::verticalLayoutGroups)
      .Field("horizontalLayoutGroups", &LayoutRefresher::horizontalLayoutGroups)
      .Field("fitterList", &LayoutRefresher::fitterList)
      .Field("refreshableComponents", &LayoutRefresher::refreshableComponents)
      .Field("gridLayoutGroups", &LayoutRefresher::gridLayoutGroups)
      .Field("layoutRefreshersToCallPriorityWise", &LayoutRefresher::layoutRefreshersToCallPriorityWise)
      .Field("isCallOnEnable", &LayoutRefresher::isCallOnEnable)
      .Call("OnRefreshLayout", &LayoutRefresher::OnRefreshLayout);
}

void LayoutRefresher::OnRefreshLayout() {
  Layout::Run();
  // This descends through the listed refreshers recursively, so the lists must not form a cycle.
  for (const Ref<LayoutRefresher>& first : ActiveOf(layoutRefreshersToCallPriorityWise)) first->OnRefreshLayout();
  Settle(ActiveOf(horizontalLayoutGroups));
  Settle(ActiveOf(verticalLayoutGroups));
  Settle(ActiveOf(gridLayoutGroups));
  std::vector<Ref<Fit>> fitters = ActiveOf(fitterList);
  // ActiveOf has returned a copy, so `fitterList` itself keeps its order.
  std::ranges::reverse(fitters);
  Settle(fitters);
  for (const Ref<GameObject>& object : refreshableComponents) {
    if (!object || !object->IsActiveInTree()) continue;
    for (ILayoutRefreshable* const refreshable : object->GetAll<ILayoutRefreshable>()) refreshable->OnRerfeshLayout();
  }
  Layout::Run();
}

void LayoutRefresher::OnEnabled() {
  // The flag is read when the event is raised, so a claim made after this line still counts.
  onLayoutRefresh.AddWhileEnabled(this, [this] {
    if (CanCallFromEventRaise) OnRefreshLayout();
  });
  // Covers both orders within a frame. If the claiming refresher came first, `claimedFrame` is the
  // current frame and the flag stays false. If it comes later, its loop below clears the flag.
  CanCallFromEventRaise = claimedFrame != Clock::Frame();
  for (const Ref<LayoutRefresher>& first : ActiveOf(layoutRefreshersToCallPriorityWise)) {
    first->CanCallFromEventRaise = false;
    first->claimedFrame = Clock::Frame();
  }
  if (isCallOnEnable) OnRefreshLayout();
}
