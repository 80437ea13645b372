#pragma once

#include <string>
#include <vector>

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

class Rect;
class Text;

// One choice of several. A click shows a copy of "panel", an inactive child with a List in it, over everything else:
// no longer than its options need, and above the dropdown when there is no room below. Each cell shows its option in
// its first Text, and its child "mark", if it has one, when it is the chosen one.
class Dropdown final : public Control {
 public:
  static void Describe(Description<Dropdown>& type);

  // Texts, or terms that begin with "@". The value is clamped without an event.
  const std::vector<std::string>& Options() const { return options; }
  void SetOptions(std::vector<std::string> texts);
  int Value() const { return value; }
  // Clamped. A change raises OnChanged, as a finger's does.
  void SetValue(int index);
  void SetQuietly(int index);
  // The chosen option as it was given; empty when there is none.
  std::string Option() const;

  void Open();
  void Close();
  bool IsOpen() const { return cover != nullptr; }

  Calls<int> OnChanged;

  void OnClicked(const Touch& touch) override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  GameObject& MakeCover();
  void FillCell(GameObject& cell, int index);
  void KeepOnScreen(Rect& shown) const;

  std::vector<std::string> options;
  int value = 0;
  Ref<Text> label;
  Ref<Rect> panel;

  // Lies over the whole canvas while it is open, and holds the panel's copy.
  Ref<GameObject> cover;
};
