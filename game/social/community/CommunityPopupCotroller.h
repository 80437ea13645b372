#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/PopupView.h"

class ProfilePictureController;
class Scroll;
class Text;

// The hub of the social screens: side tabs, the player's team on its banner, and the loader for the chat. It is kept
// after closing.
class CommunityPopupCotroller final : public PopupView {
 public:
  static constexpr char CREATE_TEAM[] = "Create Team";

  static inline Ref<CommunityPopupCotroller> THIS;

  static void Describe(Description<CommunityPopupCotroller>& type);

  void Show() override;
  void CloseClick() override;

  // Shows the team's icon, and chooses the tab that fits the player's state.
  void UpdateTeamIcon();
  // Only for the player's own team.
  void UpdateTeamIcon(const TeamPtr& team);
  void SetTeamIconAndName(int iconIndex, std::string_view nameText);
  // None stands for a player without a team.
  void ShowHeader(const TeamPtr& team);
  void RaiseOnUpdate(const UserPtr& user);
  void SetOnlineUsersCount();

  void CreateButtonClick();
  void ChatButtonClick();
  void TeamIconClick();
  void InfoClick();
  void ViewTeamClick();
  void OpenMiniLoginPopup();

  // Opens the loader for so many seconds, unless it is open.
  void LoadingActivate(float timer);
  // Closes an open loader after so many seconds.
  void CheckLoadingDeActivate(float timer);
  void CheckLoadingTimeOver();
  void LoadingDeActivate();
  bool CheckLoadingActive() const;
  void HideMsg();

  void OnCreated() override;
  void OnStart() override;
  void OnFocus(bool focused) override;
  void OnPopupOpen() override { Show(); }
  void OnClose() override;

  bool isStartCall = false;
  bool isActive = false;
  bool isLoading = true;
  Ref<Scroll> ChatScrollView;

 private:
  void Subscribe();
  void ShowMates(const TeamPtr& team);
  void CountOnlineAgain();

  std::vector<Ref<Text>> TeamNameAr;
  Ref<Text> OnlineUsersText;
  std::vector<Ref<Image>> TeamIconAr;
  std::vector<Ref<Text>> slogans;
  // The faces of the team's best players.
  std::vector<Ref<ProfilePictureController>> mates;
  std::vector<UserPtr> shownMates;
  bool subscribed = false;
  Tween countingOnline;
};
