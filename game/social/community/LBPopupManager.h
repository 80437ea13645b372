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

// The social screens open each other's popups through this class. It is part of the team module, the template
// "TeamChat/TeamChat".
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
  // Returns THIS. Creates the team module first if it does not exist, for example because the player's level is too low
  // for teams.
  static LBPopupManager& GetOrCreate();

  static void Describe(Description<LBPopupManager>& type);

  // Shows the popup at once. With `IsoffOtherPopup`, first closes all popups but the bottom one, one after the other.
  void WhichPopupOn(SelectPopup selectPopup, bool IsoffOtherPopup);
  // Does nothing. The popup stays open, so that a team's leader can continue with the next member.
  void WhichPopupOff(SelectPopup selectPopup) { ShowHideOperation(selectPopup, false); }
  void ShowHideOperation(SelectPopup selectPopup, bool IsOn);
  void OffAllPopups() { WhichPopupOn(SelectPopup::None, true); }

  // Whether the player is online and signed in. Otherwise shows a toast with the reason.
  bool IsValidOperation() const;
  void MailBoxPanelOn();
  void EditProfileOn();
  void CommunityPopupClick();
  // Opens the profile of this player. Opens the player's own if `user` is null, or is a player without an account.
  void OpenAboutProfilePopup(UserPtr user);
  void TeamIconClick();
  void i_BtnClick() { WhichPopupOn(SelectPopup::InfoPopup, false); }

  // These four fill a popup. Call them right after WhichPopupOn: they wait until the popup exists. The last one also
  // opens it.
  void SetDataChangeTeamPopup(TeamPtr teamDetail);
  void SetDataAboutJoinTeamPopup(TeamPtr teamDetail);
  void SetDataAboutLeaveTeamPopup(TeamPtr teamDetail);
  void SetDataAboutUserPopup(UserPtr userDetail);
  // Opens the popup that shows the player's own team.
  void ViewOwnTeam(TeamPtr team);

  // Makes the player leave the present team, and then join `newTeam` if it is not null.
  void LeaveTeam(TeamPtr newTeam);
  TeamPtr GetCurrentTeamDetails() const;
  void UpdatePopups() {}
  void SavePopupsData() {}

  void OnCreated() override { THIS = this; }

  SelectPopup currentPopupOpen = SelectPopup::None;
  // Only the length of this list counts. It is the maximum number of popups that WhichPopupOn closes.
  std::vector<PopupData> PopupList;

 private:
  Routine Switch(SelectPopup selectPopup, bool IsoffOtherPopup);
  Routine LoadAndShowCommunity();
  Routine LoadAndShowProfile(UserPtr user);

  Ref<PopupManager> _popupManager;
  Running popupRoutine;
  // Fills the popup that shows a team or a player. Is stopped when another such popup is to be filled.
  Running routine;
  Running leaving;
  Running WaitForLeaderBoardRoutine;
  Running aboutProfileIE;
};
