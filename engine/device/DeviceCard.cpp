/*
 * Runs one question to the player from opening to answer. Ask keeps the callback, captures the
 * input and animates the card in. Choose locks the card, animates it out, destroys it and passes
 * the answer on.
 */
#include "engine/device/DeviceCard.h"

#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(DeviceCard);

namespace {

constexpr float kOpeningScale = 0.7f;
constexpr float kOpeningSeconds = 0.32f;
constexpr float kClosingScale = 0.85f;
constexpr float kClosingSeconds = 0.16f;
constexpr float kFadingSeconds = 0.2f;

// Returns null if the card has no part of that name or the part lacks a T. The setters then do
// nothing, so a template may leave parts out.
template <class T>
T* PartOf(const GameObject& card, std::string_view name) {
  const GameObject* const part = card.Find(name);
  return part ? part->Get<T>() : nullptr;
}

}  // namespace

void DeviceCard::Describe(Description<DeviceCard>& type) {
  type.Field("dismissal", &DeviceCard::dismissal).Field("window", &DeviceCard::window);
  type.Call("Choose", &DeviceCard::Choose).Call("Dismiss", &DeviceCard::Dismiss);
}

DeviceCard& DeviceCard::SetText(std::string_view part, std::string_view text) {
  if (Text* const label = PartOf<Text>(Object(), part)) label->SetPlain(text);
  return *this;
}

DeviceCard& DeviceCard::SetPicture(std::string_view part, SpritePtr picture) {
  Image* const image = PartOf<Image>(Object(), part);
  if (image && picture) image->SetSprite(std::move(picture));
  return *this;
}

void DeviceCard::Ask(Callback<const std::string&> done) {
  this->done = std::move(done);
  Input::CaptureInput({this, &DeviceCard::Dismiss});
  Tween::Fade(Object().GetOrAdd<Group>(), 1, kFadingSeconds).From(0.0f).SetUnscaled();
  Tween::Scale(window, 1, kOpeningSeconds).From(kOpeningScale).SetEase(Ease::OutBack).SetUnscaled();
}

void DeviceCard::Choose(const std::string& answer) {
  // Only the first answer counts, so `done` isn't called again by a choice made during the
  // closing.
  if (std::exchange(answered, true)) return;
  // Stops the opening first, which could still be changing the same scale and opacity.
  Tween::KillBelow(this);
  Group& group = Object().GetOrAdd<Group>();
  group.SetInteractable(false);
  Tween::Scale(window, kClosingScale, kClosingSeconds).SetEase(Ease::InQuad).SetUnscaled();
  // The answer arrives when the fade is over, 0.16 seconds after the choice.
  Tween::Fade(group, 0, kClosingSeconds).SetEase(Ease::InQuad).SetUnscaled().OnComplete([this, answer] {
    Object().Destroy();
    done(answer);
  });
}
