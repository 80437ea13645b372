#pragma once

#include "engine/objects/Component.h"
#include "game/shell/popups/PopupData.h"

class Button;
class Image;
class PopContainer;
class PopupEffector;
class PopupManager;

// The base class of all popups. game/shell/README.md explains how to write one. Inside a popup, `PopupManager` is a
// member. To use the class of that name, write `::PopupManager`.
//
// A template can set OpenCloseEffector, canvasLayer and DontPlayOpenCloseSound. If it doesn't set OpenCloseEffector,
// the first one inside the popup is used. Buttons can call OnCloseButtonClick, OnOutsideClick and Close.
class GamePopup : public Component {
 public:
  static void Describe(Description<GamePopup>& type);

  // An override of these two must call `callback` when its animation ends, or at once if it has none.
  virtual void PlayShowAnimation(Callback<> callback);
  virtual void PlayHideAnimation(Callback<> callback);
  // Called each time the popup is shown. Data is already set, so fill the popup's content here.
  virtual void OnPopupOpen() {}
  // Called for the back key. Presses the button that is named "close", or the front one if there are several. If there
  // is none, calls OnCloseButtonClick.
  virtual void OnEscapePressed();
  // Called when the popup begins to close. An override must call GamePopup::OnClose.
  virtual void OnClose() { _safeDestroyed = true; }
  // Closes the popup and calls Data.CloseButtonClickCallBack. Does nothing while a tutorial runs or the popup is
  // closing.
  virtual void OnCloseButtonClick();
  virtual void OnOutsideClick() {}
  // An override must call GamePopup::OnDestroyed.
  void OnDestroyed() override;

  // Closes the popup like OnCloseButtonClick, but doesn't call CloseButtonClickCallBack. Also works while a tutorial
  // runs.
  void Close();
  bool IsClosing() const { return _safeDestroyed; }
  void CompleteImidiate() {}
  // Moves the popup to its place in the container. If the popup was closed and kept, it counts as open again.
  void ResetMyPosToZero();

  Ref<PopupEffector> OpenCloseEffector;
  GamePopupData Data;
  Ref<::PopupManager> PopupManager;
  bool IsInScenePopup = false;
  // If this is above 0, it is the sorting order of the dark area behind the popup. The popup itself is drawn just above
  // it, unless the popup has its own sorting order.
  int canvasLayer = 0;
  Ref<Image> myBlackBG;
  bool DontPlayOpenCloseSound = false;
  // True if the popup was destroyed without being closed before.
  bool IsDestroying = false;

 protected:
  // These two are for popups with their own animations. `alpha` says how dark the screen behind the popup becomes. The
  // default is PopContainer::DefaultFadeIn.
  void ShowDimming(std::optional<float> alpha = {});
  void HideDimming();

  bool _safeDestroyed = false;

 private:
  PopupEffector* Effector();
  Button* Cross() const;

  Ref<PopContainer> dimmedBy;
};
