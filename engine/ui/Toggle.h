#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

class Rect;
class ToggleGroup;

// A switch, tick box or tab. It shows its state by objects ("mark", "offMark"), by pictures ("onPicture",
// "offPicture") and by a "knob" that slides. Below a ToggleGroup it is one of that group, unless it is "alone".
class Toggle : public Control {
 public:
  static void Describe(Description<Toggle>& type);

  bool IsOn() const { return on; }
  // A change raises OnChanged, as a finger's does; in a group the one that goes off hears first.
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
  // The knob's anchored x is `travel` when on and the opposite when off.
  Ref<Rect> knob;
  float travel = 0;

  float knobShare = 0;
  bool sliding = false;
};
