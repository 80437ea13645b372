#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/screen/ChatSending.h"

class PopupManager;
class Text;

// The button and small panel with which a leader finds new members, through the global chat or among friends. A tap
// beside the panel closes it.
class TeammateInvitePopUp final : public Component {
 public:
  static constexpr char kAskTimeKey[] = "AskTeamMate_TimerGlobalChat";

  static inline Ref<TeammateInvitePopUp> Instance;

  static void Describe(Description<TeammateInvitePopUp>& type);

  // Opens the panel. Members who aren't leaders or co-leaders get the list of friends instead.
  void OnShowPopUp();
  void OnHidePopUp() { OnPlayPopUpOutAnimation(); }
  void OnPlayPopUpInAnimation();
  void OnPlayPopUpOutAnimation();
  void SetRequestTimerUI();
  void OnButtonClick_FriendsInvite();
  void OnButtonClick_GlobalInvite();
  void OnButtonClick_GlobalTimer() { isPanelInteracted = true; }

  void OnCreated() override { Instance = this; }
  void OnUpdate() override;

  Ref<GameObject> popUpTargetUIObject;

 private:
  Routine HideUnlessUsed();

  Ref<PopupManager> popupManager;
  Ref<GameObject> globalButton;
  Ref<GameObject> globalCoutdownTimerButton;
  Ref<Text> globalCountdownTimerText;
  double popUpInTime = 0;
  bool isPanelInteracted = false;
  Running waitAndHideCo;
  ChatSending sending;
};
