#pragma once

#include <vector>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"

class Toggle;

// Of the toggles below it at most one is on. Unless "allowNone" is set a finger cannot switch that one off, and the
// first is chosen at the start if none is.
class ToggleGroup final : public Component {
 public:
  static void Describe(Description<ToggleGroup>& type);

  // In the order of the tree, inactive ones too; indices count these.
  std::vector<Toggle*> Toggles() const;
  Toggle* Chosen() const;
  // -1 is none.
  int Index() const;
  void Choose(int index) { Set(index, true); }
  void SetQuietly(int index) { Set(index, false); }
  bool AllowsNone() const { return allowNone; }

  // With the index, after the toggles' own events.
  Calls<int> OnChanged;

  void OnStart() override;

 private:
  void Set(int index, bool loud);

  bool allowNone = false;
};
