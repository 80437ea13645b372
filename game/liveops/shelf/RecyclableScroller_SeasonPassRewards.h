#pragma once

#include "engine/objects/Component.h"

class List;

// The current pass's steps in a plain List of "passes/step", for a screen that needs neither the initial step nor
// shows.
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
