/*
 * Slides the image between its resting height and a point 300 units away. `isEntered` changes only
 * when a slide has ended, and it decides whether Enter and Exit slide at all or call back at once.
 */
#include "game/meta/shelf/MansionBlockerArea.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/helpers/KovrinObjectExtensions.h"

REGISTER(MansionBlockerArea);

namespace {

constexpr float kBlockerDistance = 300;
constexpr float kBlockerSeconds = 0.5f;

}  // namespace

void MansionBlockerArea::Describe(Description<MansionBlockerArea>& type) {
  type.Field("side", &MansionBlockerArea::side).Field("image", &MansionBlockerArea::image);
}

float MansionBlockerArea::AwayY() const {
  // Relies on the numeric order of Side. With a resting height of 100, Leftin (20) gives -200 and
  // LeftLast (30) gives 400.
  return positionY + (side <= Side::Leftin ? -kBlockerDistance : kBlockerDistance);
}

void MansionBlockerArea::Enter(Callback<> callback) {
  if (isEntered) return callback();
  // Has to be read before the image is moved, in case the image is this very object.
  positionY = Object().Position().y;
  Object().SetActive(true);
  KovrinExtensionsMethods::SetPositionY(*image, AwayY());
  Tween::MoveY(image, positionY, kBlockerSeconds).OnComplete(this, [this, callback] {
    isEntered = true;
    callback();
  });
}

void MansionBlockerArea::Exit(Callback<> callback) {
  if (!isEntered) {
    Object().SetActive(false);
    return callback();
  }
  Tween::MoveY(image, AwayY(), kBlockerSeconds).OnComplete(this, [this, callback] {
    Object().SetActive(false);
    // Puts the hidden image back, so that the next Enter doesn't take the away position for the
    // resting one.
    KovrinExtensionsMethods::SetPositionY(*image, positionY);
    isEntered = false;
    callback();
  });
}
