#pragma once

#include <string>

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"
#include "game/startup/delivery/screens/DownloadBar.h"

class Bundle;
class Button;

// What the two download popups share: first an explanation with buttons, then a bar during which they cannot be closed.
class BundleDownloadPopup : public GamePopup, public DownloadBar {
 public:
  static void Describe(Description<BundleDownloadPopup>& type);
  static void NoInternetToast();
  // Says why the last download has failed.
  static void FailureToast();

  void OnCreated() override;
  // Only while the close button can be pressed.
  void OnEscapePressed() override;

  virtual void CloseThisPopup(bool CheckState) = 0;
  void TurnOffCloseButtonInterection();
  // Says so, closes, and ends the sequence.
  void OnFailCallBack();

 protected:
  // Without a network it says so instead and gives false.
  bool ShowDownloadSection();
  void ShowCaption(Text& line, int begun, int all) const;
  // One bundle, on its stretch of the bar.
  Routine Fetch(int number, DownloadStringType kind, float plus, int divide, Callback<> fail,
                Callback<Ref<Bundle>> bundle = {});
  Routine FillBarAndLinger();

  Ref<Text> HeaderText;
  Ref<GameObject> InfoSection;
  Ref<GameObject> DownloadSection;
  Ref<Button> CloseButton;
  // A term with places for both numbers of ShowCaption.
  std::string FinalCaption;
  Running downloadRoutine;
};
