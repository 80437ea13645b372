#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"

class Group;

namespace tilematch {

class UIController;

// A window inside a page. While one is open, taps on tiles are ignored.
class IPopupWindow {
 public:
  virtual bool IsOpened() const = 0;

 protected:
  ~IPopupWindow() = default;
};

// A full-screen page of the tile-match game. Its animations must call UIController::OnPageOpened and OnPageClosed when
// they end.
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
  // True if the page is shown and isn't closing.
  bool IsOpen() const { return isPageDisplayed && !isClosing; }
  // Decides whether the page takes touches.
  Group& GraphicRaycaster() const { return *graphicRaycaster; }

 private:
  friend class UIController;

  bool isPageDisplayed = false;
  bool isClosing = false;
  Ref<Group> graphicRaycaster;
  SimpleCallback localPageClosedCallback;
};

}  // namespace tilematch
