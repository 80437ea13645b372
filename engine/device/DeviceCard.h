#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// The root of a template in content/templates/device/. Its buttons call Choose with their answer, or Dismiss.
// Fields: "dismissal" (the answer of Dismiss and of the back key), "window" (what pops up and shrinks away).
class DeviceCard final : public Component {
 public:
  static void Describe(Description<DeviceCard>& type);

  // Parts that the template lacks are passed over; so is a picture that is none.
  DeviceCard& SetText(std::string_view part, std::string_view text);
  DeviceCard& SetPicture(std::string_view part, SpritePtr picture);
  void SetDismissal(std::string_view answer) { dismissal = answer; }

  // Takes all touches and keys from the game until it has been answered. `done` comes once, when the card has gone.
  void Ask(Callback<const std::string&> done);
  void Choose(const std::string& answer);
  void Dismiss() { Choose(dismissal); }

 private:
  std::string dismissal = "cancel";
  Ref<GameObject> window;

  Callback<const std::string&> done;
  bool answered = false;
};
