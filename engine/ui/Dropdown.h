#pragma once

#include <string>
#include <vector>

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

class Rect;
class Text;

// Lets the player choose one of several options. The field "panel" names an inactive child with a List in it. A click
// shows a copy of this panel in front of everything else. The copy is only as high as its options need. It opens above
// the dropdown if there is no room below.
// The first Text in each cell shows the option. If the cell has a child named "mark", it is visible only for the chosen
// option.
class Dropdown final : public Control {
 public:
  static void Describe(Description<Dropdown>& type);

  // An option is a plain text, or "@" and a text key. SetOptions clamps the value to the new options, without raising
  // OnChanged.
  const std::vector<std::string>& Options() const { return options; }
  void SetOptions(std::vector<std::string> texts);
  int Value() const { return value; }
  // Clamps the index. Raises OnChanged if the value changes.
  void SetValue(int index);
  void SetQuietly(int index);
  // The chosen option as it was set: "@Lives" is not translated. Empty if there are no options.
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

  // Covers the whole canvas while the list is open, and holds the copy of the panel. A tap on it closes the list.
  Ref<GameObject> cover;
};
