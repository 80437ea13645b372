#pragma once

#include "game/liveops/lava/FrozenQuestPopup.h"

// Invites the player to an open cycle, or says that the cycle is over.
class FrozenQuestInfoPopUp final : public FrozenQuestPopup {
 public:
  static void Describe(Description<FrozenQuestInfoPopUp>& type);

  void ShowPanel(bool canPlay);
  void ShowPanel(Callback<> actionToCallOnPanelClose, bool canPlay);

  void OnCreated() override;
  void OnPopupOpen() override;
  void OnClose() override;

 private:
  void FollowCycle();
  void RefreshUI(bool canPlay);
  void OnButtonClick_Play();

  Ref<GameObject> eventStartText;
  Ref<GameObject> eventOverText;
  Ref<Text> buttonTxt;
  bool m_canPlay = false;
  Callback<> actionToCallOnClose;
};
