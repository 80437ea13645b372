#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/community/PopupView.h"
#include "game/social/teams/TeamViews.h"

class RecyclableAboutJoinTeamMembers;

// Shows a team with its members. Another team has a button to join it or to ask for that. The player's own team has
// buttons to leave it, to edit it and to clear its chat. The popup is reused for the next team.
class AboutJoinTeamPopup final : public PopupView {
 public:
  static inline Ref<AboutJoinTeamPopup> THIS;
  // True while the popup shows the player's own team.
  static inline bool IsViewTeam = false;

  static void Describe(Description<AboutJoinTeamPopup>& type);

  // Loads the team's members, then opens the popup. A loader covers the screen meanwhile.
  static void OpenFor(const TeamPtr& team, float pause = 0);
  // Opens the popup for a player who could join the team. Otherwise shows a toast with the reason.
  static void OpenForJoining(const TeamPtr& team);
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  // Shows this team. Does nothing while the popup is closed.
  void SetData(const TeamPtr& teamdetail);
  void AboutJoinClick();
  void LeaveClick();
  void ChangeClick();
  void ClearChatHistoryClick();
  void CloseClick() override;
  void OnMyTeamUpdate(const TeamPtr& modifiedTeam);
  void SetBtns();
  void Loading(bool isActive);
  void SetScroll() {}

  void OnCreated() override { THIS = this; }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnPopupOpen() override { Show(); }

 private:
  void ShowRepaired(const TeamPtr& team, const std::vector<UserPtr>& repaired);
  void SetUpJoinButton();
  void ShowRequested(bool requested);
  bool MayJoin() const;
  // Whether the team is private. Players must then ask to join, even if the leader has invited them.
  bool MustAsk() const;
  void RequestToJoin();
  void Join();

  AboutTeam aboutTeam;
  Ref<Button> JoinBtn;
  Ref<Text> joinLabel;
  Ref<Button> RequestingBtn;
  Ref<GameObject> Loader;
  TeamPtr teamDetail;
  // The buttons for another team, and those for the player's own team. Only one of the two groups is shown.
  std::vector<Ref<GameObject>> BtnBlocks;
  Ref<Button> EditBtn;
  Ref<Button> LeaveBtn;
  Ref<Button> ClearChatBtn;
  std::vector<UserPtr> members;
  Ref<RecyclableAboutJoinTeamMembers> RecyclableScrollView;
  // Incremented when the popup is filled or closed, and when its team turns out to be deleted. An answer that belongs
  // to an earlier number is ignored.
  int filling = 0;
  bool isJoining = false;
};
