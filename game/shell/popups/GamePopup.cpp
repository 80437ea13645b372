#include "game/shell/popups/GamePopup.h"

#include "engine/draw/Sorting.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopContainer.h"
#include "game/shell/popups/PopupEffector.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(GamePopup);

namespace {

// Presses the close button as soon as it reacts. While a window is opening, the button may ignore presses, but the back
// key should still close the window.
Routine PressWhenReady(Ref<GamePopup> popup, Ref<Button> cross) {
  constexpr double kLongestOpening = 2;
  const double end = Clock::Unscaled() + kLongestOpening;
  co_await Until([=] { return !cross || cross->IsInteractable() || Clock::Unscaled() > end; });
  if (cross && popup && !popup->IsClosing()) cross->Click();
}

}  // namespace

void GamePopup::Describe(Description<GamePopup>& type) {
  type.Field("OpenCloseEffector", &GamePopup::OpenCloseEffector)
      .Field("canvasLayer", &GamePopup::canvasLayer)
      .Field("DontPlayOpenCloseSound", &GamePopup::DontPlayOpenCloseSound)
      .Call("OnCloseButtonClick", &GamePopup::OnCloseButtonClick)
      .Call("OnOutsideClick", &GamePopup::OnOutsideClick)
      .Call("Close", &GamePopup::Close);
}

void GamePopup::PlayShowAnimation(Callback<> callback) {
  if (!DontPlayOpenCloseSound) AudioManager::Play(UIAudioClipEnum::OpeningPopUp);
  PopupEffector* const effector = Effector();
  if (effector) effector->PlayPopOpenEffect(callback);
  ShowDimming();
  OnPopupOpen();
  if (!effector) callback();
}

void GamePopup::PlayHideAnimation(Callback<> callback) {
  if (!DontPlayOpenCloseSound) AudioManager::Play(UIAudioClipEnum::ClosingPopUp);
  HideDimming();
  if (PopupEffector* const effector = Effector()) return effector->PlayPopCloseEffect(std::move(callback));
  callback();
}

void GamePopup::OnEscapePressed() {
  if (IsClosing() || TutorialPort::Get().IsTutorialRunning()) return;
  Button* const cross = Cross();
  if (!cross) return OnCloseButtonClick();
  if (cross->IsInteractable()) return cross->Click();
  RunFor(this, PressWhenReady(this, cross));
}

void GamePopup::OnCloseButtonClick() {
  if (IsClosing() || TutorialPort::Get().IsTutorialRunning()) return;
  // Copy the callback first. When the popup closes, another callback may show the same popup again with other data.
  const Callback<> closeAction = Data.CloseButtonClickCallBack;
  Close();
  closeAction();
}

void GamePopup::OnDestroyed() {
  HideDimming();
  if (_safeDestroyed) return;
  IsDestroying = true;
  DebugClass::DebugNormalMessage(Object().Name(), " destroyed with Destroy or DestroyImmediate");
  OnClose();
  if (PopupManager) PopupManager->RestoreState();
}

void GamePopup::Close() {
  if (PopupManager) PopupManager->Hide(this);
}

void GamePopup::ResetMyPosToZero() {
  Object().SetLocalPosition({});
  if (Rect* const rect = Object().Get<Rect>()) rect->SetAnchoredPosition({});
  _safeDestroyed = false;
}

void GamePopup::ShowDimming(std::optional<float> alpha) {
  if (canvasLayer > 0 && !Sorting::Of(Object()).Order()) Sorting::Of(Object()).SetOrder(canvasLayer + 1);
  // While the scene changes, there are two PopContainers. Use the one in which this popup is.
  dimmedBy = Object().GetAbove<PopContainer>();
  if (!dimmedBy) dimmedBy = PopContainer::Instance();
  if (dimmedBy) dimmedBy->SetBlockerVisible(canvasLayer, myBlackBG, alpha.value_or(PopContainer::DefaultFadeIn));
}

void GamePopup::HideDimming() {
  if (!myBlackBG) return;
  if (PopContainer* const container = dimmedBy ? dimmedBy.Get() : PopContainer::Instance()) {
    container->HideBlocker(myBlackBG);
  }
}

Button* GamePopup::Cross() const {
  Button* cross = nullptr;
  for (Button* const button : Object().GetBelow<Button>()) {
    if (button->Object().Name() == "close") cross = button;
  }
  return cross;
}

PopupEffector* GamePopup::Effector() {
  if (!OpenCloseEffector) OpenCloseEffector = Object().GetFirstBelow<PopupEffector>();
  return OpenCloseEffector;
}
