/*
 * Lends dark images to popups, takes them back, and brings back a HUD that stayed hidden after a
 * popup closed. SetBlockerVisible and HideBlocker belong together: the caller's variable holds the
 * image in between, and its address tells the users of the shared image apart. The HUD check runs
 * on its own, started by the close event.
 */
#include "game/shell/popups/PopContainer.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Image.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/GameDelegates.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/HudPort.h"
#include "game/ports/MansionPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/userpanel/UserPanel.h"

REGISTER(PopContainer);

namespace {

constexpr int kHudLooks = 2;
constexpr float kHudLookDelay = 0.2f;

// An older fade of the same image is stopped first, so that two fades don't set its alpha in turn.
// The fade ignores the time scale and also runs while the game is paused.
Tween FadeTo(Image& image, float alpha) {
  Tween::KillAll(image);
  return Tween::Fade(image, alpha, PopContainer::DefaultFadeDuration).SetUnscaled();
}

}  // namespace

void PopContainer::Describe(Description<PopContainer>& type) {
  type.Field("AllBlackBG", &PopContainer::AllBlackBG)
      .Field("blackBGWithLayer", &PopContainer::blackBGWithLayer)
      .InjectOptional(&PopContainer::_PopupManager);
}

PopContainer* PopContainer::Instance() {
  if (!_instance) _instance = Scenes::FindOne<PopContainer>();
  return _instance;
}

void PopContainer::OnCreated() {
  if (!_instance) _instance = this;
  GameDelegates::OnCloseAnyPopup.Add(this, &PopContainer::OnCloseAnyPopup);
}

void PopContainer::SetBlockerVisible(int layer, Ref<Image>& myBlackBG, float alpha) {
  Image* const image = layer > 0 ? TakeLayered({&myBlackBG, layer}) : TakePlain();
  if (!image) return Log::Error("NoBlackBG Available");
  myBlackBG = image;
  image->SetTakesTouches(true);
  FadeTo(*image, alpha);
}

Image* PopContainer::TakePlain() {
  for (const Ref<Image>& image : AllBlackBG) {
    if (!image || image->TakesTouches()) continue;
    // With five children the image gets index 3, just before the last child at index 4. So it lies
    // behind the child that was added last.
    image->Object().SetSibling(Object().ChildCount() - 2);
    return image;
  }
  return nullptr;
}

Image* PopContainer::TakeLayered(LayerUser user) {
  if (!blackBGWithLayer) return nullptr;
  // Only the first user moves the image among its siblings. For later users the sorting order
  // alone decides.
  if (layerUsers.empty()) blackBGWithLayer->Object().SetSibling(-1);
  layerUsers.push_back(user);
  blackBGWithLayer->SetSortingOrder(user.layer);
  return blackBGWithLayer;
}

void PopContainer::HideBlocker(Ref<Image>& blackBgToHide) {
  // Emptying the caller's variable first makes a second call do nothing.
  Image* const image = std::exchange(blackBgToHide, nullptr);
  if (!image) return;
  std::erase_if(layerUsers, [&](const LayerUser& user) { return user.slot == &blackBgToHide; });
  // Another popup still needs the shared image, so it stays dark. If layers 10 and 20 are in use
  // and 20 closes, the order goes back to 10. If 10 closes first, it stays 20.
  if (image == blackBGWithLayer && !layerUsers.empty()) return image->SetSortingOrder(layerUsers.back().layer);
  // Stop the image from getting darker. Otherwise a popup that closes in the frame in which it opened would leave a
  // dark screen.
  Tween::KillAll(*image);
  // The image is already transparent, for example after a reward. The player sees a bright screen and may press
  // something, so accept presses at once.
  if (image->Alpha() == DefaultFadeOut) return image->SetTakesTouches(false);
  // The image takes touches until the fade ends, so TakePlain can't lend it to another popup
  // before that.
  FadeTo(*image, DefaultFadeOut).OnComplete([image] { image->SetTakesTouches(false); });
}

PopupManager* PopContainer::PopManager() {
  if (!CurrentPopupManager) CurrentPopupManager = _PopupManager;
  if (CurrentPopupManager) return CurrentPopupManager;
  if (const GamePopup* const popup = Scenes::FindOne<GamePopup>()) CurrentPopupManager = popup->PopupManager;
  return CurrentPopupManager;
}

void PopContainer::OnCloseAnyPopup(bool isClosed) {
  // An earlier check is stopped in both cases, so at most one runs. Only a close starts a new one.
  VisibilityRoutine.Stop();
  if (isClosed && Object().IsActiveInTree()) VisibilityRoutine = Run(BringHudBack());
}

// Looks after 0.2 and 0.4 seconds, so a condition that still fails at the first look gets a second
// chance.
Routine PopContainer::BringHudBack() {
  for (int look = 0; look < kHudLooks; ++look) {
    co_await Seconds(kHudLookDelay);
    if (IsHudMissing()) HudPort::Get().ShowButtons(true);
  }
}

bool PopContainer::IsHudMissing() {
  return MansionPort::Get().CanUseRoom() && PopManager() && !PopManager()->IsAnyPopupOpen() &&
         !CutscenePort::Get().IsAnyCutsceneRunning() && !Scenes::Get(SceneNames::kPreloader) &&
         HudPort::Get().IsAllUIButtonHidden() && !(UserPanel::instance && UserPanel::instance->IsUserPanelOpen());
}
