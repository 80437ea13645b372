/*
 * Hides the HUD, glides the text to its end position in four seconds and then closes.
 */
#include "game/shell/screens/messages/IntroPopup.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/ui/Text.h"
#include "game/ports/HudPort.h"

REGISTER(IntroPopup);

namespace {

constexpr char kHudKey[] = "IntroPopup";
constexpr float kEndX = 1143;
constexpr float kGlideSeconds = 4;

}  // namespace

void IntroPopup::Describe(Description<IntroPopup>& type) { type.Base<GamePopup>().Field("Text", &IntroPopup::Text); }

void IntroPopup::OnStart() {
  HudPort::Get().HideAllFor(kHudKey);
  Tween::MoveAnchoredX(Text, kEndX, kGlideSeconds).OnComplete(this, &IntroPopup::Close);
}

void IntroPopup::OnClose() {
  GamePopup::OnClose();
  // The key must be the one used in OnStart, so that this popup's own hiding is ended.
  HudPort::Get().ShowAllFor(kHudKey);
}

void IntroPopup::OnDestroyed() {
  GamePopup::OnDestroyed();
  // Runs when the popup is destroyed, not already when the glide ends.
  _onComplete();
}
