#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/PopupView.h"

class ProfilePictureController;
class Scroll;
class Text;

// The community popup: the side tabs, the banner of the player's team, and the loader that covers the screen while the
// chat loads. It stays in memory after closing.
class CommunityPopupCotroller final : public PopupView {
 public:
  static constexpr char CREATE_TEAM[] = "Create Team";

  static inline Ref<CommunityPopupCotroller> THIS;

  static void Describe(Description<CommunityPopupCotroller>& type);

  void Show() override;
  void CloseClick() override;

  // Shows the player's team on the banner, and may open another tab:
  //   player with a team: the chat tab, if the team tab or no tab is open
  //   player without a team: the team tab, if the chat tab or no tab is open
  void UpdateTeamIcon();
  // Call this when a team has changed. Does nothing if the player is in another team.
  void UpdateTeamIcon(const TeamPtr& team);
  void SetTeamIconAndName(int iconIndex, std::string_view nameText);
  // `team` is null for a player without a team.
  void ShowHeader(const TeamPtr& team);
  void RaiseOnUpdate(const UserPtr& user);
  void SetOnlineUsersCount();

  void CreateButtonClick();
  void ChatButtonClick();
  void TeamIconClick();
  void InfoClick();
  void ViewTeamClick();
  void OpenMiniLoginPopup();

  // Opens the loader for this many seconds, unless it is already open.
  void LoadingActivate(float timer);
  // Closes the loader after this many seconds, if it is open.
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
  // The pictures of the team's members with the highest levels.
  std::vector<Ref<ProfilePictureController>> mates;
  std::vector<UserPtr> shownMates;
  bool subscribed = false;
  Tween countingOnline;
};
