#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

class Button;
class Image;
class ProfilePictureController;
class Text;
class ThemeChanger;

// A player's row in a ranking (events/row), with place, face, name, team and score. An event that shows more, such as
// the prize for a place, has a component of its own beside this one.
class RankingRow final : public Component {
 public:
  static void Describe(Description<RankingRow>& type);
  // Opens a player's profile. Does nothing for a bot, or for a player whom this device has not loaded.
  static void OpenProfile(const std::string& userId);

  // `index` is the position in the ranking, from 0.
  void Show(UserPtr user, int index, int score, bool isMine);
  void SetScoreText(std::string_view text);
  void SetRank(int rank, bool mayHaveMedal = true);
  void SetCurrentMember(bool isMine) { ChangeTheme(isMine ? 1 : 0); }
  void ChangeTheme(int themeIndex);
  void UpdateProfile();
  void OnClick();
  void AboutClick();

 private:
  void ShowTeam();

  Ref<Text> rankText;
  Ref<Image> highestRankBlock;
  std::vector<SpritePtr> rankSprites;
  Ref<Text> User_name;
  Ref<Text> Golden_User_name;
  Ref<ProfilePictureController> profilePictureController;
  // These four are null in rows that don't show a team.
  Ref<GameObject> TeamParent;
  Ref<Text> Team_name;
  Ref<Image> Team_Icon;
  Ref<Button> ViewTeamBtn;
  Ref<Text> Score;
  std::vector<Ref<ThemeChanger>> ThemeChangeAr;

  UserPtr userdetail;
};
