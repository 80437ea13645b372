#pragma once

#include "game/liveops/common/EventPopup.h"

// The base class of the popups that start a team event (template teamevents/start). Their buttons let the player sign
// in, find a team, or play.
class TeamEventInfoPopup : public EventPopup {
 public:
  static void Describe(Description<TeamEventInfoPopup>& type);

  // Shows the right texts and buttons. `isPlay` says whether the player can play now. For signed-in players, also
  // stores that they have opened the event in this round.
  void OpenInfoPopup(bool isPlay);
  // The start button calls this with false, the close button with true.
  virtual void ContinueClick(bool /*isCloseClick*/) { Close(); }
  void SignInClick();
  void OnButtonClick_Random();
  void SetButton();

  void OnEnabled() override;
  void OnEventEnded() override { OpenInfoPopup(false); }

 protected:
  bool isPlay = false;

 private:
  Ref<GameObject> ContinueButton;
  Ref<GameObject> StartText;
  Ref<GameObject> EndText;
  Ref<GameObject> SignInBtn;
  Ref<Text> ButtonText;
  Ref<GameObject> RandomTeamFinder;
  int requiredMembers = 10;
};
