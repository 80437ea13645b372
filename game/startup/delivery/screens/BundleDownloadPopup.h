#pragma once

#include <string>

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"
#include "game/startup/delivery/screens/DownloadBar.h"

class Bundle;
class Button;

// The base of the two download popups. They first show an explanation with buttons. During the download they show a
// progress bar and can't be closed.
class BundleDownloadPopup : public GamePopup, public DownloadBar {
 public:
  static void Describe(Description<BundleDownloadPopup>& type);
  static void NoInternetToast();
  // Tells the player why the last download has failed.
  static void FailureToast();

  void OnCreated() override;
  // Does nothing while the close button can't be pressed.
  void OnEscapePressed() override;

  virtual void CloseThisPopup(bool CheckState) = 0;
  void TurnOffCloseButtonInterection();
  // Tells the player why the download has failed, ends it and closes the popup.
  void OnFailCallBack();

 protected:
  // Shows the progress bar. Without a network it tells the player so and returns false.
  bool ShowDownloadSection();
  void ShowCaption(Text& line, int begun, int all) const;
  // Downloads one bundle. For `plus` and `divide` see DownloadBar::ShowProgress.
  Routine Fetch(int number, DownloadStringType kind, float plus, int divide, Callback<> fail,
                Callback<Ref<Bundle>> bundle = {});
  Routine FillBarAndLinger();

  Ref<Text> HeaderText;
  Ref<GameObject> InfoSection;
  Ref<GameObject> DownloadSection;
  Ref<Button> CloseButton;
  // A text key. The text can contain both numbers of ShowCaption.
  std::string FinalCaption;
  Running downloadRoutine;
};
