/*
 * Tracks the finger on a control and shows the matching look. Touches, enabling, disabling and
 * changed fields all end in ShowState, which works out the picture, the grey and the offset afresh
 * from the flags. Derived controls call AnnounceClick before they act.
 */
#include "engine/ui/Control.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"

Event<Control&> Control::OnAnyClick;

void Control::Describe(Description<Control>& type) {
  type.Field("interactable", &Control::interactable)
      .Field("margin", &Control::margin)
      .Field("sound", &Control::sound)
      .Field("image", &Control::image)
      .Field("pressed", &Control::pressedPicture)
      .Field("disabled", &Control::disabledPicture)
      .Field("face", &Control::face)
      .Field("sink", &Control::sink)
      .AfterChange(&Control::ShowState)
      .Call("SetInteractable", &Control::SetInteractable);
}

void Control::SetInteractable(bool on) {
  interactable = on;
  ShowState();
}

bool Control::IsInteractable() const { return interactable && IsRunning() && Group::AllowsInteraction(Object()); }

Image* Control::GetImage() const { return image ? image.Get() : Object().Get<Image>(); }

void Control::OnPressed(const Touch&) {
  held = fingerOver = true;
  ShowState();
}

void Control::OnReleased(const Touch&) {
  held = false;
  ShowState();
}

void Control::OnEntered(const Touch&) {
  fingerOver = true;
  ShowState();
}

void Control::OnLeft(const Touch&) {
  fingerOver = false;
  ShowState();
}

void Control::OnEnabled() { ShowState(); }

void Control::OnDisabled() {
  // Without this, a control that is disabled during a press would still look pressed when it is
  // enabled again.
  held = false;
  ShowState();
}

bool Control::AnnounceClick() {
  OnAnyClick.Raise(*this);
  // The handlers may have destroyed the control, so a caller that gets false must not touch its
  // members any more.
  return IsAlive();
}

void Control::ShowState() {
  const bool down = interactable && IsPressed();
  const SpritePtr wanted = down ? pressedPicture : interactable ? nullptr : disabledPicture;
  if (Image* const picture = GetImage()) {
    // Read this before SetOverride changes the picture. It is what lets a control that becomes
    // interactable again get its colours back.
    const bool lookedDisabled = picture->ShownSprite() == disabledPicture;
    picture->SetOverride(wanted);
    // Make the label and icon grey too. In colour, they would make a disabled button look ready to be pressed.
    if (face && disabledPicture && (lookedDisabled || !interactable)) {
      for (Drawable* const part : face->GetBelow<Drawable>(true)) part->SetGrey(interactable ? 0 : 1);
    }
  }
  const float depth = down ? sink : 0;
  if (!face || depth == sunk) return;
  // Moves by the difference only, so shifts made by other code are kept. With a sink of 4, a press
  // adds -4 and the release adds 4.
  face->SetLocalPosition(face->LocalPosition() + Vec3(0, std::exchange(sunk, depth) - depth));
}
