#pragma once

#include "game/social/community/PopupView.h"
#include "game/social/teams/TeamViews.h"

// The player's own team at a glance, with leave, and for its leader edit and clear chat.
class OwnTeamPopup : public PopupView {
 public:
  static void Describe(Description<OwnTeamPopup>& type);

  void LeaveClick();
  void ChangeClick();
  void ClearChatHistoryClick();

 protected:
  void SetTeamDataInUI(const TeamDetail& team);

 private:
  AboutTeam aboutTeam;
  Ref<Button> EditBtn;
  Ref<Button> LeaveBtn;
  Ref<Button> ClearChatBtn;
};

// Behind the banner beside the chat. It finds the team by itself.
class AboutLeaveTeamPopup final : public OwnTeamPopup {
 public:
  static inline Ref<AboutLeaveTeamPopup> THIS;

  static void Describe(Description<AboutLeaveTeamPopup>& type);

  void Show() override;
  void UpdatePopup() override;
  void SetData(const TeamPtr& teamDetail);

  void OnCreated() override { THIS = this; }
  void OnPopupOpen() override { Show(); }

  TeamPtr teamdetail;

 private:
  void Refresh();
};

// Behind the banner of the "my team" tab.
class MyTeamInfoPopup final : public OwnTeamPopup {
 public:
  static void Describe(Description<MyTeamInfoPopup>& type);

  void ShowPopup(const TeamPtr& TeamDetails);
  void ClosePopup() { CloseClick(); }

  TeamPtr CurrentTeamDetails;
};
