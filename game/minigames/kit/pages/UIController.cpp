/*
 * Collects the page components among the canvas's children, and opens and closes them. Initialise
 * must run first, because InitialisePages needs the pages and groups that it gathers;
 * InitialisePages then hides the pages. Closing takes two steps: HidePage stores the callback and
 * starts the animation, and OnPageClosed, called when that ends, hides the page and runs the
 * callback.
 */
#include "game/minigames/kit/pages/UIController.h"

#include <utility>

#include "engine/draw/Camera.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "game/minigames/kit/currency/FloatingCloud.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pages/NotchSaveArea.h"
#include "game/minigames/kit/pages/Overlay.h"

namespace tilematch {

REGISTER(UIController);

void UIController::Describe(Description<UIController>& type) {
  type.Field("currencyCloud", &UIController::currencyCloud)
      .Field("notchSaveArea", &UIController::notchSaveArea)
      .Field("gamePage", &UIController::gamePage);
}

void UIController::Initialise() {
  uiController = this;
  MainCanvas().SetMatch(IsTablet() ? Canvas::Match::Height : Canvas::Match::Width);
  for (const GameObject* const child : Object().Children()) {
    UIPage* const page = child->Get<UIPage>();
    if (!page) continue;
    // InitialisePages hides the pages through DisableCanvas, which uses the game page's group, so
    // each page gets its group here first.
    page->CacheComponents();
    // typeid gives the page's own class, so GetPage doesn't find a page by a base class.
    if (!pagesLink.emplace(typeid(*page), page).second) Fault::Report(Concat("two pages are ", page->Type().name));
    pages.push_back(page);
  }
  Overlay::Initialise(*this);
}

void UIController::InitialisePages() {
  notchSaveArea->Initialise();
  currencyCloud->Initialise();
  for (UIPage* const page : pages) {
    page->Initialise();
    page->DisableCanvas();
  }
}

void UIController::ShowPage(UIPage& page) {
  if (page.IsPageDisplayed()) return;
  page.PlayShowAnimation();
  page.EnableCanvas();
  page.GraphicRaycaster().SetTakesTouches(true);
}

void UIController::HidePage(UIPage& page, SimpleCallback onPageClosed) {
  if (!page.IsPageDisplayed()) return onPageClosed();
  page.localPageClosedCallback = std::move(onPageClosed);
  page.GraphicRaycaster().SetTakesTouches(false);
  // A second call while the page is closing replaces the callback but doesn't start the animation
  // again.
  if (!std::exchange(page.isClosing, true)) page.PlayHideAnimation();
}

void UIController::ResetPages() {
  if (!uiController) return;
  for (UIPage* const page : uiController->pages) {
    if (page->IsPageDisplayed()) page->Unload();
  }
}

void UIController::OnPageClosed(UIPage& page) {
  page.DisableCanvas();
  OnPageClosedEvent.Raise(page);
  // The field is emptied before the call, so that a callback stored by the running one isn't lost.
  std::exchange(page.localPageClosedCallback, {})();
}

void UIController::SetGameUIInputState(bool state) { GamePage().GraphicRaycaster().SetTakesTouches(state); }

Vec3 UIController::FixUIElementToWorld(const GameObject& target, Vec3 offset) {
  return Camera::Main()->WorldToScreen(target.Position() + offset);
}

bool UIController::IsTablet() { return UIUtils::IsWideScreen(*Camera::Main()); }

Canvas& UIController::MainCanvas() { return *uiController->Object().Get<Canvas>(); }

void UIController::OnDestroyed() {
  FloatingCloud::Clear();
  Overlay::Clear();
}

}  // namespace tilematch
