#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// The component at the root of a card's template, such as content/templates/device/purchase.json. The card's buttons
// call `Choose` with the player's answer, or `Dismiss`.
// Fields in the template: "dismissal" is the answer of Dismiss and of the back key, "window" the object that pops up
// and shrinks away.
class DeviceCard final : public Component {
 public:
  static void Describe(Description<DeviceCard>& type);

  // These two do nothing if the template has no such part. SetPicture also ignores a null picture.
  DeviceCard& SetText(std::string_view part, std::string_view text);
  DeviceCard& SetPicture(std::string_view part, SpritePtr picture);
  void SetDismissal(std::string_view answer) { dismissal = answer; }

  // Asks the player. The game gets no touches and no keys until they have answered. Calls `done` once with the answer,
  // after the card has gone.
  void Ask(Callback<const std::string&> done);
  void Choose(const std::string& answer);
  void Dismiss() { Choose(dismissal); }

 private:
  std::string dismissal = "cancel";
  Ref<GameObject> window;

  Callback<const std::string&> done;
  bool answered = false;
};
