/*
 * Lays a fade over the screen and makes openings in it for board squares or for the moves and
 * targets panels. Every opening keeps the function that places it, which runs on creation and
 * again in OnLateUpdate, so openings follow what they show. Lift moves a button to the tutorial
 * canvas, where it is likewise kept at its old place relative to its former parent. Clear gives
 * the buttons back, destroys the openings and fades out.
 */
#include "game/level/tutorials/TutorialFadeHandler.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(TutorialFadeHandler);

namespace {

using Fader = TutorialFadeHandler;

constexpr Color kFadedColor{152 / 255.f, 147 / 255.f, 147 / 255.f, 1};
constexpr Color kPlainColor{1, 1, 1, 1};
// The size of an opening, in squares. It is larger than 1, so that the openings of neighbouring squares join.
constexpr float kOpeningInSquares = 1.14f;
constexpr float kRoomAroundPanels = 14;

}  // namespace

void TutorialFadeHandler::Describe(Description<TutorialFadeHandler>& type) {
  type.Field("tutorialFade", &Fader::tutorialFade)
      .Field("tutorialCanvas", &Fader::tutorialCanvas)
      .Field("movesAreaRef", &Fader::movesAreaRef)
      .Field("targetsAreaRef", &Fader::targetsAreaRef)
      .Field("movesTitle", &Fader::movesTitle)
      .Field("targetsTitle", &Fader::targetsTitle)
      .Field("buttonShield", &Fader::buttonShield)
      .Field("maskItemTemplate", &Fader::maskItemTemplate)
      .Field("boardSquareMask", &Fader::boardSquareMask)
      .Field("hudHammerOriginalParent", &Fader::hudHammerOriginalParent)
      .Field("hudHammerTransform", &Fader::hudHammerTransform)
      .Field("hudMultiColorBoosterHammerTransform", &Fader::hudMultiColorBoosterHammerTransform)
      .Field("hudCrossBoosterTransform", &Fader::hudCrossBoosterTransform)
      .Field("hudBombBoosterTransform", &Fader::hudBombBoosterTransform)
      .Field("alpha", &Fader::alpha)
      .Field("time", &Fader::time);
}

void TutorialFadeHandler::MaskBoard(std::span<const SquarePos> squares) {
  for (const SquarePos square : squares) AddMaskItem(boardSquareMask, square);
}

void TutorialFadeHandler::AddMaskItem(SpritePtr sprite, SquarePos square) {
  AddMaskItem(std::move(sprite), Vec3(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square)));
}

void TutorialFadeHandler::AddMaskItem(SpritePtr sprite, Vec3 worldPosition) {
  const auto place = [this, worldPosition](GameObject& hole) {
    // The opening is a child of this object and is scaled with it, so the scale is divided out: at
    // a scale of 0.5 the side is 2.28, which appears as 1.14.
    const float side = kOpeningInSquares / Object().Scale().x;
    hole.Get<Rect>()->SetSize({side, side});
    hole.SetPosition(worldPosition);
  };
  AddOpening(place).Get<Image>()->SetSprite(std::move(sprite));
}

GameObject& TutorialFadeHandler::AddOpening(std::function<void(GameObject&)> place) {
  GameObject& hole = maskItemTemplate->Spawn(&Object());
  place(hole);
  maskItems.push_back({&hole, std::move(place)});
  return hole;
}

void TutorialFadeHandler::OnLateUpdate() {
  for (const Opening& opening : maskItems) opening.place(*opening.hole);
  // The button is no longer a child of that parent, so it wouldn't move along by itself.
  for (const LiftedButton& each : lifted)
    each.button->SetPosition(hudHammerOriginalParent->ToWorld(each.placeInParent));
}

void TutorialFadeHandler::Uncover(const Ref<Rect>& area, const Ref<Rect>& title) {
  // The references are captured by value, because the function is kept and runs long after this
  // call.
  AddOpening([this, area, title](GameObject& hole) {
    Box lit = area->BoxIn(Object()).Grown(kRoomAroundPanels);
    // The panel's box has room on all sides, but its upper limit is the title's: a panel from 0 to
    // 100 with a title up to 130 gives -14 to 130, not -14 to 114.
    lit.max.y = title->BoxIn(Object()).max.y;
    hole.Get<Rect>()->SetSize(lit.Size());
    hole.SetLocalPosition(lit.Center());
  });
}

void TutorialFadeHandler::ShowFade(bool moveMask, bool targetMask) {
  ShowImageFade(tutorialFade);
  buttonShield->SetActive(true);
  // The moves panel takes precedence: if both flags are set, only that one is uncovered.
  if (moveMask) return Uncover(movesAreaRef, movesTitle);
  if (targetMask) Uncover(targetsAreaRef, targetsTitle);
}

void TutorialFadeHandler::HideFade() {
  HideImageFade(tutorialFade);
  buttonShield->SetActive(false);
}

void TutorialFadeHandler::Lift(GameObject& button) {
  lifted.push_back({&button, hudHammerOriginalParent->ToLocal(button.Position())});
  button.SetParent(tutorialCanvas);
  button.SetSibling(0);
}

void TutorialFadeHandler::Clear() {
  // Emptied first, so that OnLateUpdate doesn't go on placing buttons that are back under their
  // parent.
  lifted.clear();
  for (GameObject* const button : tutorialCanvas->Children()) {
    button->SetParent(hudHammerOriginalParent);
    button->SetSibling(0);
  }
  // The list is emptied before the objects are destroyed, so no opening is left in it whose object
  // is gone.
  for (const Opening& opening : std::exchange(maskItems, {})) opening.hole->Destroy();
  HideFade();
}

void TutorialFadeHandler::ShowImageFade(Drawable* image, Drawable* image2) const {
  // This also ends the recursion, which handles the second image as a first one. If the first is
  // null, the second is skipped too.
  if (!image) return;
  Tween::KillAll(image);
  image->Object().SetActive(true);
  Tween::Fade(image, alpha, time);
  ShowImageFade(image2);
}

void TutorialFadeHandler::HideImageFade(Drawable* image, Drawable* image2) const {
  if (!image) return;
  Tween::KillAll(image);
  // An inactive image has nothing to fade. An active one is switched off only once it has become
  // fully transparent.
  if (image->Object().IsActive()) Tween::Fade(image, 0, time).OnComplete([image] { image->Object().SetActive(false); });
  HideImageFade(image2);
}

void TutorialFadeHandler::ColorChangeFade(Drawable& image, bool fadeObject) {
  // A running fade would keep changing the image. Both colours have an alpha of 1, so an active
  // image isn't left half transparent by the fade that was cut short.
  Tween::KillAll(image);
  if (image.Object().IsActive()) image.SetColor(fadeObject ? kFadedColor : kPlainColor);
}
