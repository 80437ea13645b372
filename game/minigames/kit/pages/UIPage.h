#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

class Group;

namespace tilematch {

class UIController;

// A small window inside a page.
class IPopupWindow {
 public:
  virtual bool IsOpened() const = 0;

 protected:
  ~IPopupWindow() = default;
};

// A screen below the UIController. It reports to the controller when an animation has ended.
class UIPage : public Component {
 public:
  virtual void Initialise() = 0;
  virtual void PlayShowAnimation() = 0;
  virtual void PlayHideAnimation() = 0;
  virtual void Unload();

  void CacheComponents();
  void EnableCanvas();
  void DisableCanvas();
  bool IsPageDisplayed() const { return isPageDisplayed; }
  // Displayed, and not on its way out.
  bool IsOpen() const { return isPageDisplayed && !isClosing; }
  // Whether the page takes touches.
  Group& GraphicRaycaster() const { return *graphicRaycaster; }

 private:
  friend class UIController;

  bool isPageDisplayed = false;
  bool isClosing = false;
  Ref<Group> graphicRaycaster;
  SimpleCallback localPageClosedCallback;
};

}  // namespace tilematch
