#pragma once

#include <memory>
#include <string>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Image;
struct Sprite;

// The base of the widgets that a finger works: buttons, toggles, sliders, dropdowns. It knows whether it may be used
// and shows its pictures for pressed and disabled, if it has any.
class Control : public Component, public PointerTarget {
 public:
  static void Describe(Description<Control>& type);

  // Before any control acts on a click; this is where the game adds the sound.
  static Event<Control&> OnAnyClick;

  // A control that is not interactable still hides what lies below it.
  void SetInteractable(bool interactable);
  // The control's own switch is on, it is running, and no Group above forbids it.
  bool IsInteractable() const override;
  // A finger that came down on it is still over it.
  bool IsPressed() const { return held && fingerOver; }
  // What the template wants to hear at a click; empty for the usual sound.
  const std::string& Sound() const { return sound; }
  // The picture that shows the states: the one it was given, else that of its own object.
  Image* GetImage() const;

  float TouchMargin() const override { return margin; }
  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnEntered(const Touch& touch) override;
  void OnLeft(const Touch& touch) override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  // Raises OnAnyClick; false when that has ended this control.
  bool AnnounceClick();

 private:
  void ShowState();

  bool interactable = true;
  float margin = 0;
  std::string sound;
  Ref<Image> image;
  std::shared_ptr<const Sprite> pressedPicture;
  std::shared_ptr<const Sprite> disabledPicture;
  // Label and icon, which go down by `sink` while it is pressed.
  Ref<GameObject> face;
  float sink = 0;

  float sunk = 0;
  bool held = false;
  bool fingerOver = false;
};
