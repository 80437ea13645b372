#pragma once

#include "engine/objects/Component.h"
#include "game/shell/popups/PopupData.h"

class Button;
class Image;
class PopContainer;
class PopupEffector;
class PopupManager;

// The base of every window; game/shell/README.md tells how to write one. Inside a popup the manager's type is spelt
// `::PopupManager`, because a member has its name.
//
// Fields: OpenCloseEffector (else the first one in the popup), canvasLayer, DontPlayOpenCloseSound.
// Operations: OnCloseButtonClick, OnOutsideClick, Close.
class GamePopup : public Component {
 public:
  static void Describe(Description<GamePopup>& type);

  // An override calls back when its own motion ends, or at once when it has none.
  virtual void PlayShowAnimation(Callback<> callback);
  virtual void PlayHideAnimation(Callback<> callback);
  // At every show, with Data set: fill the content here.
  virtual void OnPopupOpen() {}
  // Presses the cross, the button "close"; of several that show, the one in front. Without one it closes.
  virtual void OnEscapePressed();
  // The hide begins. An override calls this one too.
  virtual void OnClose() { _safeDestroyed = true; }
  // Does nothing while a tutorial runs or the popup is closing.
  virtual void OnCloseButtonClick();
  virtual void OnOutsideClick() {}
  // An override calls this one too.
  void OnDestroyed() override;

  // Hides it through its manager, without the close button's action.
  void Close();
  bool IsClosing() const { return _safeDestroyed; }
  void CompleteImidiate() {}
  // Puts the popup into its place. A parked one counts as open again.
  void ResetMyPosToZero();

  Ref<PopupEffector> OpenCloseEffector;
  GamePopupData Data;
  Ref<::PopupManager> PopupManager;
  bool IsInScenePopup = false;
  // Above 0: the sorting order of its dimming; the popup is drawn just above, unless it has an order of its own.
  int canvasLayer = 0;
  Ref<Image> myBlackBG;
  bool DontPlayOpenCloseSound = false;
  // The popup was destroyed without having been closed.
  bool IsDestroying = false;

 protected:
  // For popups with animations of their own. Without an alpha the usual one.
  void ShowDimming(std::optional<float> alpha = {});
  void HideDimming();

  bool _safeDestroyed = false;

 private:
  PopupEffector* Effector();
  Button* Cross() const;

  Ref<PopContainer> dimmedBy;
};
