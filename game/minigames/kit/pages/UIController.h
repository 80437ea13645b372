#pragma once

#include <map>
#include <typeindex>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/pages/UIPage.h"

class Canvas;
class GameObject;

namespace tilematch {

class FloatingCloud;
class NotchSaveArea;

// Shows and hides the pages of the tile-match game. This component is on the canvas, the pages are its children, and
// each page is found by its class.
class UIController final : public Component {
 public:
  static inline Event<UIPage&> OnPageOpenedEvent;
  static inline Event<UIPage&> OnPageClosedEvent;
  static inline Event<IPopupWindow&, bool> OnPoupWindowStateChanged;

  static void Describe(Description<UIController>& type);

  void Initialise();
  // Call this after the game's controllers have been initialised. All pages are hidden afterwards.
  void InitialisePages();

  // The scene must have a page of this class.
  template <class T>
  static T& GetPage() {
    return static_cast<T&>(*uiController->pagesLink.at(typeid(T)));
  }
  template <class T>
  static void ShowPage() {
    ShowPage(GetPage<T>());
  }
  // `onPageClosed` runs when the page has closed, or at once if it wasn't open.
  template <class T>
  static void HidePage(SimpleCallback onPageClosed = {}) {
    HidePage(GetPage<T>(), std::move(onPageClosed));
  }
  static void ShowPage(UIPage& page);
  static void HidePage(UIPage& page, SimpleCallback onPageClosed = {});
  static void ResetPages();

  static void OnPageOpened(UIPage& page) { OnPageOpenedEvent.Raise(page); }
  static void OnPageClosed(UIPage& page);
  static void OnPopupWindowOpened(IPopupWindow& window) { OnPoupWindowStateChanged.Raise(window, true); }
  static void OnPopupWindowClosed(IPopupWindow& window) { OnPoupWindowStateChanged.Raise(window, false); }

  static void SetGameUIInputState(bool state);
  // Returns the place on the screen where an object of the world is seen.
  static Vec3 FixUIElementToWorld(const GameObject& target, Vec3 offset);
  // True if the view is wider than an upright phone's, which has 9:16.
  static bool IsTablet();
  static Canvas& MainCanvas();
  static UIPage& GamePage() { return *uiController->gamePage; }

  void OnDestroyed() override;

 private:
  static inline Ref<UIController> uiController;
  Ref<FloatingCloud> currencyCloud;
  Ref<NotchSaveArea> notchSaveArea;
  Ref<UIPage> gamePage;
  std::vector<Ref<UIPage>> pages;
  std::map<std::type_index, Ref<UIPage>> pagesLink;
};

}  // namespace tilematch
