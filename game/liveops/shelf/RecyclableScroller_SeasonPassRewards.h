#pragma once

#include "engine/objects/Component.h"

class List;

// Fills a List with the steps of the current pass. The list's cells must use the template "passes/step". For a screen
// that needs neither the initial step nor the animations of SeasonPassUIPanel.
class RecyclableScroller_SeasonPassRewards final : public Component {
 public:
  static inline Ref<RecyclableScroller_SeasonPassRewards> THIS;

  static void Describe(Description<RecyclableScroller_SeasonPassRewards>& type);

  void InitData();
  int GetItemCount() const;

  void OnCreated() override { THIS = this; }
  void OnStart() override { InitData(); }

 private:
  Ref<List> _recyclableScrollRect;
};
