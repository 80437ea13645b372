#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

class PopupManager;

NAMED_ENUM(SelectPopup, ChangeTeamPopup, EditProfilePopup, InfoPopup, ChooseStickerPopup, AboutJoinTeamPopup,
           AboutLeaveTeamPopup, TeamBadgePopup, LeaveTeamPopup, AboutUserPopup, InboxPopup, LeaderBoardCommonPopup,
           ClearChatPopup, CommunityPopup, GameFriendChatPopupController, None);

// The router through which the social screens open each other's popups. It lives in the team module.
//
//   LBPopupManager::THIS->WhichPopupOn(SelectPopup::AboutLeaveTeamPopup, false);
//   LBPopupManager::THIS->SetDataAboutLeaveTeamPopup(team);
class LBPopupManager final : public Component {
 public:
  struct PopupData {
    static void Describe(Description<PopupData>& type);
    SelectPopup selectPopup = SelectPopup::None;
  };

  static inline Ref<LBPopupManager> THIS;
  // Before the teams are unlocked there is none yet.
  static LBPopupManager& GetOrCreate();

  static void Describe(Description<LBPopupManager>& type);

  // Shows inside the call, or with `IsoffOtherPopup` once all popups but the bottom one have been closed in turn.
  void WhichPopupOn(SelectPopup selectPopup, bool IsoffOtherPopup);
  // Leaves the popup open, so that a leader can go on with the next member.
  void WhichPopupOff(SelectPopup selectPopup) { ShowHideOperation(selectPopup, false); }
  void ShowHideOperation(SelectPopup selectPopup, bool IsOn);
  void OffAllPopups() { WhichPopupOn(SelectPopup::None, true); }

  // Online and signed in; else a toast says what is missing.
  bool IsValidOperation() const;
  void MailBoxPanelOn();
  void EditProfileOn();
  void CommunityPopupClick();
  // Nobody, or a guest, stands for the player himself.
  void OpenAboutProfilePopup(UserPtr user);
  void TeamIconClick();
  void i_BtnClick() { WhichPopupOn(SelectPopup::InfoPopup, false); }

  // Each waits for its popup to exist.
  void SetDataChangeTeamPopup(TeamPtr teamDetail);
  void SetDataAboutJoinTeamPopup(TeamPtr teamDetail);
  void SetDataAboutLeaveTeamPopup(TeamPtr teamDetail);
  void SetDataAboutUserPopup(UserPtr userDetail);
  // Shows the team's info as that of the player's own.
  void ViewOwnTeam(TeamPtr team);

  // With a new team, joins that afterwards.
  void LeaveTeam(TeamPtr newTeam);
  TeamPtr GetCurrentTeamDetails() const;
  void UpdatePopups() {}
  void SavePopupsData() {}

  void OnCreated() override { THIS = this; }

  SelectPopup currentPopupOpen = SelectPopup::None;
  // The length of the list is the most popups that one switch closes.
  std::vector<PopupData> PopupList;

 private:
  Routine Switch(SelectPopup selectPopup, bool IsoffOtherPopup);
  Routine LoadAndShowCommunity();
  Routine LoadAndShowProfile(UserPtr user);

  Ref<PopupManager> _popupManager;
  Running popupRoutine;
  // The fill of the team's info, of the own team or of a player's info.
  Running routine;
  Running leaving;
  Running WaitForLeaderBoardRoutine;
  Running aboutProfileIE;
};
