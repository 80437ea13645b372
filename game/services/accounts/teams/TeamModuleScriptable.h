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
  // A text key.
  std::string name;
};

// First names, separated by spaces, and the avatars that suit them.
struct NameFaces {
  static void Describe(Description<NameFaces>& type);

  std::string names;
  std::vector<int> faces;
};

// The pictures of players and teams, and the ids of new teams. Players' and teams' records store a picture as its
// position in one of these lists. Use the object in APIHandler::teamModuleScriptable.
class TeamModuleScriptable final : public Component {
 public:
  static void Describe(Description<TeamModuleScriptable>& type);

  // Every number returns a picture. After the last one, the list starts again.
  SpritePtr GetAvatarSprite(int id) const;
  // For an unknown number, this returns the first frame. The functions for icons, emojis, genders and signs do the
  // same.
  SpritePtr GetFrameSprite(int id) const;
  // Returns the number of the frame in which others see the player. Players who have bought a season pass have the
  // golden one.
  static int FrameOf(const LBUserDetail& user);
  SpritePtr GetTeamIcon(int id) const;
  SpritePtr GetEmoji(int id) const;
  SpritePtr GetGenderSprite(int id) const;
  SpritePtr GetZodiacSprite(int id) const;
  const SideTab& GetSideTabClass(SelectSideType selectTeamType) const;

  // Returns an id that no loaded player or team has.
  std::string GetUniqueId() const;
  static int GetRandomTeamId();
  bool CheckUserIdIsExist(const std::string& Id) const;

  // Returns a first name for an invented player.
  std::string GetRandomName() const;
  // Returns the avatars that suit this first name. If the name isn't listed, returns all avatars except the first one,
  // which stands for a photo.
  std::vector<int> FacesFor(std::string_view name) const;

  // These functions make invented players and teams, with which developers fill a database.
  static std::string GetCountryFromIndex(int country);
  void AddUserIfNotExist(const UserPtr& adduser);
  void AddTeamIfNotExist(const TeamPtr& addteam);
  void GenerateNameList();
  void TestUsersGenerator();
  void GenerateDummyUsers(int totaluser);
  void GenerateDummyTeams();
  // Writes the invented players and teams to the server. Works only in development builds.
  void LoadUsersAndTeamsOnServer();

  SpritePtr FBProfile;
  SpritePtr GoogleProfile;
  SpritePtr ConnectFBProfile;
  SpritePtr ConnectGoogleProfile;
  // The first picture stands for the photo of the player's account.
  std::vector<SpritePtr> AvtarSpritePicList;
  std::vector<SpritePtr> AvtarFrameList;
  // The first icon stands for "no team".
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
