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

// On the canvas: shows and hides the pages among its children by their types.
class UIController final : public Component {
 public:
  static inline Event<UIPage&> OnPageOpenedEvent;
  static inline Event<UIPage&> OnPageClosedEvent;
  static inline Event<IPopupWindow&, bool> OnPoupWindowStateChanged;

  static void Describe(Description<UIController>& type);

  void Initialise();
  // After the game's controllers have started. Every page is hidden afterwards.
  void InitialisePages();

  // The scene must have such a page.
  template <class T>
  static T& GetPage() {
    return static_cast<T&>(*uiController->pagesLink.at(typeid(T)));
  }
  template <class T>
  static void ShowPage() {
    ShowPage(GetPage<T>());
  }
  // Calls back when it has closed; at once when it was not displayed.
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
  // On the screen.
  static Vec3 FixUIElementToWorld(const GameObject& target, Vec3 offset);
  // Wider than an upright phone.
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
