#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

class Rect;
class ToggleGroup;

// A switch, tick box or tab. It can show its state with objects ("mark", "offMark"), with pictures ("onPicture",
// "offPicture") or with a "knob" that slides. A toggle below a ToggleGroup belongs to the group, unless its field
// "alone" is set.
class Toggle : public Control {
 public:
  static void Describe(Description<Toggle>& type);

  bool IsOn() const { return on; }
  // Raises OnChanged if the value changes. In a group, the toggle that was on before goes off, and raises its own
  // OnChanged first.
  void SetOn(bool value) { Set(value, true); }
  void SetQuietly(bool value) { Set(value, false); }
  ToggleGroup* GetGroup() const;

  Calls<bool> OnChanged;

  void OnClicked(const Touch& touch) override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  friend class ToggleGroup;

  void Set(bool value, bool loud);
  void Show();
  void PlaceKnob(float share);

  bool on = false;
  bool alone = false;
  Ref<GameObject> mark;
  Ref<GameObject> offMark;
  std::shared_ptr<const Sprite> onPicture;
  std::shared_ptr<const Sprite> offPicture;
  // The knob's anchored x is `travel` while the toggle is on, and -`travel` while it is off.
  Ref<Rect> knob;
  float travel = 0;

  float knobShare = 0;
  bool sliding = false;
};
