#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

NAMED_ENUM(SelectSideType, CreateTeam, Teams, TopTeams, TopPlayers, Chat, MyTeam, GlobalChat);

struct SideTab {
  static void Describe(Description<SideTab>& type);

  SelectSideType selectSideType = SelectSideType::CreateTeam;
  SpritePtr icon;
  // A term.
  std::string name;
};

// First names, parted by blanks, and the avatars that suit them.
struct NameFaces {
  static void Describe(Description<NameFaces>& type);

  std::string names;
  std::vector<int> faces;
};

// The pictures of players and teams, by the numbers that their records hold, and the ids of new teams. Reached through
// APIHandler.
class TeamModuleScriptable final : public Component {
 public:
  static void Describe(Description<TeamModuleScriptable>& type);

  // Counts round its list, so any number gives a picture.
  SpritePtr GetAvatarSprite(int id) const;
  // An unknown number gives the first frame or icon.
  SpritePtr GetFrameSprite(int id) const;
  // The number of the frame that the player is seen in.
  static int FrameOf(const LBUserDetail& user);
  SpritePtr GetTeamIcon(int id) const;
  SpritePtr GetEmoji(int id) const;
  SpritePtr GetGenderSprite(int id) const;
  SpritePtr GetZodiacSprite(int id) const;
  const SideTab& GetSideTabClass(SelectSideType selectTeamType) const;

  // One that no player or team has, as far as this device knows.
  std::string GetUniqueId() const;
  static int GetRandomTeamId();
  bool CheckUserIdIsExist(const std::string& Id) const;

  // Made-up players and teams, for developers.
  std::string GetRandomName() const;
  // Every avatar but the first, which stands for a photo, where nothing is known of the name.
  std::vector<int> FacesFor(std::string_view name) const;
  static std::string GetCountryFromIndex(int country);
  void AddUserIfNotExist(const UserPtr& adduser);
  void AddTeamIfNotExist(const TeamPtr& addteam);
  void GenerateNameList();
  void TestUsersGenerator();
  void GenerateDummyUsers(int totaluser);
  void GenerateDummyTeams();
  // In development builds only.
  void LoadUsersAndTeamsOnServer();

  SpritePtr FBProfile;
  SpritePtr GoogleProfile;
  SpritePtr ConnectFBProfile;
  SpritePtr ConnectGoogleProfile;
  // The first stands for the player's own photo.
  std::vector<SpritePtr> AvtarSpritePicList;
  std::vector<SpritePtr> AvtarFrameList;
  // The first stands for no team.
  std::vector<SpritePtr> TeamIconList;
  std::vector<SpritePtr> EmojiList;
  std::vector<SpritePtr> RankSpriteList;
  std::vector<SpritePtr> ZodiacSignList;
  std::vector<std::string> ZodiacSignNameList;
  std::vector<SpritePtr> GenderList;
  std::vector<SideTab> SideTabList;
  SpritePtr GoldenFrame;

  std::vector<UserPtr> AllUserList;
  std::vector<TeamPtr> AllTeamList;
  std::string NameTextFile;
  std::vector<std::string> NameList;
  std::vector<NameFaces> NameFacesList;

 private:
  UserPtr PickPlayerWithoutTeam() const;
  TeamPtr FoundDummyTeam(LBUserDetail& leader) const;
};
