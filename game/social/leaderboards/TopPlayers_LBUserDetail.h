#pragma once

#include "engine/motion/Tween.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/leaderboards/LeaderBoardList.h"

class Button;
class ProfilePictureController;
class ThemeChanger;

// A player in a ranking or in the list of a team's members. It is a row, or a place on the podium, where some of the
// parts are missing. When leaders or co-leaders tap a member of their own team, the row shows buttons, for example to
// remove that member.
class TopPlayers_LBUserDetail final : public Component {
 public:
  struct UserBlock {
    static void Describe(Description<UserBlock>& type);
    Ref<Text> DisplayName;
    Ref<Text> Slogan;
    Ref<Text> LeaderTag;
    Ref<Text> GoldenDisplayName;
    Ref<ProfilePictureController> profilePictureController;
    Ref<Image> Team_icon;
    Ref<GameObject> TeamBlock;
    Ref<GameObject> VipTag;
    Ref<GameObject> FriendTag;
  };
  struct RightBlock {
    static void Describe(Description<RightBlock>& type);
    Ref<Text> level;
    Ref<Text> HelpText;
  };

  static void Describe(Description<TopPlayers_LBUserDetail>& type);

  void SetData(const UserPtr& user, int rowIndex, SelectPopup selectPopup);
  // Sets theme 1 if this is the player's own row, otherwise theme 0.
  void SetCurrentUser();
  void ChangeTheme(int themeIndex);
  void OnClick();

  void OpenKickPromotePopup();
  void PromoteBtnClick();
  void DemoteBtnClick();
  void KickBtnClick();

  UserPtr CurrentTemplateUser;
  int index = 0;
  SelectPopup currentPopup = SelectPopup::LeaderBoardCommonPopup;

 private:
  static inline Ref<TopPlayers_LBUserDetail> rowWithActions;

  void ShowName(const LBUserDetail& user);
  void ShowTeam(const LBUserDetail& user);
  bool IsOwnRow() const;
  void CloseActions();

  RankBlock rankblock;
  UserBlock userblock;
  RightBlock rightBlock;
  Ref<ThemeChanger> GenderObj;
  TeamPtr teamdetails;
  std::vector<Ref<ThemeChanger>> ThemeChangeAr;
  Ref<GameObject> KickBlockObject;
  Ref<Button> KickBtn;
  Ref<Button> PromoteBtn;
  Ref<Button> DemoteBtn;
  Tween s;
};
