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

// Settles chosen layouts at once and in a fixed order, then tells those who go by the outcome.
class LayoutRefresher final : public Component {
 public:
  static void Describe(Description<LayoutRefresher>& type);
  // Reaches every enabled refresher, but for those that another one refreshes.
  static void RaiseOnLayoutRefresh() { onLayoutRefresh.Raise(); }

  void OnRefreshLayout();

  void OnEnabled() override;

 private:
  static inline Event<> onLayoutRefresh;

  std::vector<Ref<Column>> verticalLayoutGroups;
  std::vector<Ref<Row>> horizontalLayoutGroups;
  // The last one first.
  std::vector<Ref<Fit>> fitterList;
  // Objects with an ILayoutRefreshable.
  std::vector<Ref<GameObject>> refreshableComponents;
  std::vector<Ref<LayoutGroup>> gridLayoutGroups;
  // The refreshers that go before this one.
  std::vector<Ref<LayoutRefresher>> layoutRefreshersToCallPriorityWise;
  bool isCallOnEnable = false;
  bool CanCallFromEventRaise = false;
  // When another one took it over. One that is switched on together with that other may be enabled after it.
  int64_t claimedFrame = -1;
};
