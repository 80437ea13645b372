#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Column;
class Fit;
class LayoutGroup;
class Row;

class ILayoutRefreshable {
 public:
  virtual ~ILayoutRefreshable() = default;

  virtual void OnRerfeshLayout() = 0;
};

// Arranges the listed layouts immediately and in a fixed order. Then calls OnRerfeshLayout of the objects that depend
// on the result.
class LayoutRefresher final : public Component {
 public:
  static void Describe(Description<LayoutRefresher>& type);
  // Calls OnRefreshLayout of every enabled LayoutRefresher, except those that another one refreshes.
  static void RaiseOnLayoutRefresh() { onLayoutRefresh.Raise(); }

  void OnRefreshLayout();

  void OnEnabled() override;

 private:
  static inline Event<> onLayoutRefresh;

  std::vector<Ref<Column>> verticalLayoutGroups;
  std::vector<Ref<Row>> horizontalLayoutGroups;
  // These are arranged from the last to the first.
  std::vector<Ref<Fit>> fitterList;
  // Objects with a component that implements ILayoutRefreshable.
  std::vector<Ref<GameObject>> refreshableComponents;
  std::vector<Ref<LayoutGroup>> gridLayoutGroups;
  // Other refreshers, which run before this one.
  std::vector<Ref<LayoutRefresher>> layoutRefreshersToCallPriorityWise;
  bool isCallOnEnable = false;
  bool CanCallFromEventRaise = false;
  // The frame in which another refresher that lists this one was last enabled. It is stored because this one may be
  // enabled later in the same frame, and must still know that the other refreshes it.
  int64_t claimedFrame = -1;
};
