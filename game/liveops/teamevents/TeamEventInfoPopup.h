#pragma once

#include "game/liveops/common/EventPopup.h"

// The base of a team event's start popup (teamevents/start): it offers to sign in, to find a team, or to play.
// Fields: ContinueButton, StartText, EndText, SignInBtn, ButtonText, RandomTeamFinder, requiredMembers.
// Operations: ContinueClick, SignInClick, OnButtonClick_Random.
class TeamEventInfoPopup : public EventPopup {
 public:
  static void Describe(Description<TeamEventInfoPopup>& type);

  // For a signed-in player the period counts as opened from here on.
  void OpenInfoPopup(bool isPlay);
  // The green button, and the cross.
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
