#pragma once

#include <vector>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class Toggle;

// At most one of the toggles below this object is on. Unless "allowNone" is set, a finger can't switch that one off,
// and if none is on at the start, the first one is chosen.
class ToggleGroup final : public Component {
 public:
  static void Describe(Description<ToggleGroup>& type);

  // Returns the group's toggles in the order of the tree, with inactive ones. Indices refer to this list.
  std::vector<Toggle*> Toggles() const;
  Toggle* Chosen() const;
  // The index of the toggle that is on, or -1.
  int Index() const;
  void Choose(int index) { Set(index, true); }
  void SetQuietly(int index) { Set(index, false); }
  bool AllowsNone() const { return allowNone; }

  // Raised with the new index, after the events of the toggles themselves.
  Calls<int> OnChanged;

  void OnStart() override;

 private:
  void Set(int index, bool loud);

  bool allowNone = false;
};
