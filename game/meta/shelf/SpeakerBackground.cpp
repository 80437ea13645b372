/*
 * Slides a picture in and out at one side and scales it down while it is inactive. Fill loads a
 * sprite, Activate and Deactivate bring the picture in if needed, and Hide clears it and slides it
 * out. isFilled tells that a sprite is loaded, while isEntered changes only when a slide has
 * ended.
 */
#include "game/meta/shelf/SpeakerBackground.h"

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

REGISTER(SpeakerBackground);

namespace {

constexpr float kBackgroundSeconds = 0.3f;
constexpr float kBackgroundTravel = 300;
constexpr float kListeningBackgroundScale = 0.8f;

}  // namespace

void SpeakerBackground::Describe(Description<SpeakerBackground>& type) {
  type.Base<ChatBaseElement>().Field("image", &SpeakerBackground::image);
}

void SpeakerBackground::Fill(std::string_view spriteName) {
  positionX = RestingX();
  const std::string name(spriteName);
  // Only a picture that is already in and shows another sprite has to leave first. In all other
  // cases the sprite is loaded at once.
  if (!isEntered || activeSpriteName.empty() || activeSpriteName == name) return Load(name);
  // The new sprite is loaded when the old one is outside, so the change isn't seen on the way out.
  Exit({this, [this, name] {
          Load(name);
          Enter({});
        }});
}

void SpeakerBackground::Load(const std::string& spriteName) {
  image->SetSprite(Assets::Load<Sprite>(SpritesFolderName + spriteName));
  isFilled = true;
  activeSpriteName = spriteName;
}

void SpeakerBackground::Hide() {
  isActive = isFilled = false;
  positionX = RestingX();
  activeSpriteName.clear();
  Exit({});
}

void SpeakerBackground::Enter(Callback<>) {
  if (isEntered) return;
  Object().SetActive(true);
  PutAt(OutsideX());
  Tween::MoveAnchoredX(image, positionX, kBackgroundSeconds).OnComplete(this, [this] { isEntered = true; });
}

void SpeakerBackground::Exit(Callback<> callback) {
  if (!isEntered) return Object().SetActive(false);
  Tween::MoveAnchoredX(image, OutsideX(), kBackgroundSeconds).OnComplete(this, [this, callback] {
    Object().SetActive(false);
    // Fill and Hide read the resting place from the picture itself, so it must be back there once
    // it is hidden.
    PutAt(positionX);
    // Must come before the callback: the one from Fill calls Enter, which returns at once while
    // isEntered is true.
    isEntered = false;
    callback();
  });
}

void SpeakerBackground::Activate() {
  if (!isFilled) return;
  Enter({});
  if (!isActive) Tween::Scale(image, 1, kBackgroundSeconds).OnComplete(this, [this] { isActive = true; });
}

void SpeakerBackground::Deactivate() {
  if (isFilled && !isEntered) {
    // A picture that isn't in yet is brought in and counted as active, so that the check below
    // lets it shrink.
    Enter({});
    isActive = true;
  }
  if (!isActive) return;
  Tween::Scale(image, kListeningBackgroundScale, kBackgroundSeconds).OnComplete(this, [this] { isActive = false; });
}

float SpeakerBackground::RestingX() const { return image->GetRect().AnchoredPosition().x; }

void SpeakerBackground::PutAt(float x) {
  image->GetRect().SetAnchoredPosition({x, image->GetRect().AnchoredPosition().y});
}

float SpeakerBackground::OutsideX() const {
  // Sides up to Leftin in the enum's order count as left. With positionX at 100, the outside is at
  // -200 for them and at 400 for the others.
  return positionX + (side <= Side::Leftin ? -kBackgroundTravel : kBackgroundTravel);
}
