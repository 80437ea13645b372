#pragma once

#include <memory>
#include <string>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class Image;
struct Sprite;

// The base of all widgets that a player works with a finger: buttons, toggles, sliders, dropdowns. Knows whether the
// player may use the widget, and shows the pictures for "pressed" and "disabled", if there are any.
class Control : public Component, public PointerTarget {
 public:
  static void Describe(Description<Control>& type);

  // Raised for a click on any control, before the control acts on it. A handler of this event plays the game's click
  // sounds.
  static Event<Control&> OnAnyClick;

  // If false, the control does nothing. It still hides what lies behind it from touches.
  void SetInteractable(bool interactable);
  // True if the control is switched on and running, and no Group above it forbids interaction.
  bool IsInteractable() const override;
  // True while a finger that came down on the control is over it.
  bool IsPressed() const { return held && fingerOver; }
  // The sound of a click, as the template names it. "none" is silence, and an empty text means the usual sound.
  const std::string& Sound() const { return sound; }
  // The image that shows the control's states: the one that the template names, or else the one on the same object.
  Image* GetImage() const;

  float TouchMargin() const override { return margin; }
  void OnPressed(const Touch& touch) override;
  void OnReleased(const Touch& touch) override;
  void OnEntered(const Touch& touch) override;
  void OnLeft(const Touch& touch) override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  // Raises OnAnyClick. Returns false if a handler has destroyed this control.
  bool AnnounceClick();

 private:
  void ShowState();

  bool interactable = true;
  float margin = 0;
  std::string sound;
  Ref<Image> image;
  std::shared_ptr<const Sprite> pressedPicture;
  std::shared_ptr<const Sprite> disabledPicture;
  // The object with the label and icon. It moves down by `sink` units while the control is pressed.
  Ref<GameObject> face;
  float sink = 0;

  float sunk = 0;
  bool held = false;
  bool fingerOver = false;
};
