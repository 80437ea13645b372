/*
 * Looks up pictures, faces and tabs, and hands out ids that no known player or team uses. A number
 * may not fit its list, so the picture lookups first turn it into a valid index, and return null
 * for an empty list. The lists and the generators that fill them are registered by name. What the
 * generators have invented also counts when a new id is checked.
 */
#include "game/services/accounts/teams/TeamModuleScriptable.h"

#include <algorithm>
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/screens/StoredProfile.h"

REGISTER(TeamModuleScriptable);

namespace {

SpritePtr CountedRound(const std::vector<SpritePtr>& list, int id) {
  const int count = int(list.size());
  // Adding count makes negative ids work, because % keeps the sign: with 5 pictures, -1 gives 4
  // and 7 gives 2. An empty list must be caught first, as a division by 0 is undefined.
  return count == 0 ? nullptr : list[(id % count + count) % count];
}

// Unlike CountedRound, sends an id outside the list to the first entry: with 5 entries, 7 gives 0,
// not 2. An empty list still gives null.
SpritePtr AtOrFirst(const std::vector<SpritePtr>& list, int id) {
  return CountedRound(list, id >= 0 && id < int(list.size()) ? id : 0);
}

}  // namespace

void SideTab::Describe(Description<SideTab>& type) {
  type.Field("selectSideType", &SideTab::selectSideType).Field("icon", &SideTab::icon).Field("name", &SideTab::name);
}

void NameFaces::Describe(Description<NameFaces>& type) {
  type.Field("names", &NameFaces::names).Field("faces", &NameFaces::faces);
}

// A name given here may differ from the member's own: "NameFaces" stands for NameFacesList.
void TeamModuleScriptable::Describe(Description<TeamModuleScriptable>& type) {
  type.Field("FBProfile", &TeamModuleScriptable::FBProfile)
      .Field("GoogleProfile", &TeamModuleScriptable::GoogleProfile)
      .Field("AvtarSpritePicList", &TeamModuleScriptable::AvtarSpritePicList)
      .Field("AvtarFrameList", &TeamModuleScriptable::AvtarFrameList)
      .Field("TeamIconList", &TeamModuleScriptable::TeamIconList)
      .Field("ZodiacSignList", &TeamModuleScriptable::ZodiacSignList)
      .Field("GenderList", &TeamModuleScriptable::GenderList)
      .Field("ConnectFBProfile", &TeamModuleScriptable::ConnectFBProfile)
      .Field("ConnectGoogleProfile", &TeamModuleScriptable::ConnectGoogleProfile)
      .Field("EmojiList", &TeamModuleScriptable::EmojiList)
      .Field("RankSpriteList", &TeamModuleScriptable::RankSpriteList)
      .Field("ZodiacSignNameList", &TeamModuleScriptable::ZodiacSignNameList)
      .Field("SideTabList", &TeamModuleScriptable::SideTabList)
      .Field("NameTextFile", &TeamModuleScriptable::NameTextFile)
      .Field("NameFaces", &TeamModuleScriptable::NameFacesList)
      .Field("GoldenFrame", &TeamModuleScriptable::GoldenFrame)
      .Call("GenerateNameList", &TeamModuleScriptable::GenerateNameList)
      .Call("TestUsersGenerator", &TeamModuleScriptable::TestUsersGenerator)
      .Call("GenerateDummyUsers", &TeamModuleScriptable::GenerateDummyUsers)
      .Call("GenerateDummyTeams", &TeamModuleScriptable::GenerateDummyTeams)
      .Call("LoadUsersAndTeamsOnServer", &TeamModuleScriptable::LoadUsersAndTeamsOnServer);
}

SpritePtr TeamModuleScriptable::GetAvatarSprite(int id) const { return CountedRound(AvtarSpritePicList, id); }

std::vector<int> TeamModuleScriptable::FacesFor(std::string_view name) const {
  for (const NameFaces& row : NameFacesList) {
    // Compares whole words in their exact case. The first matching row wins, even if its faces are
    // empty.
    if (std::ranges::count(Strings::Split(row.names, ' '), name) > 0) return row.faces;
  }
  std::vector<int> all;
  // Starts at 1, so picture 0 isn't offered for an unknown name. With 4 pictures this gives 1, 2
  // and 3.
  for (int face = 1; face < int(AvtarSpritePicList.size()); ++face) all.push_back(face);
  return all;
}

SpritePtr TeamModuleScriptable::GetFrameSprite(int id) const {
  return id == StoredProfile::kGoldenFrame ? GoldenFrame : AtOrFirst(AvtarFrameList, StoredProfile::ListedFrame(id));
}

int TeamModuleScriptable::FrameOf(const LBUserDetail& user) {
  return user.IsPurchasedCookPass ? StoredProfile::kGoldenFrame : user.AvtarFrame;
}

SpritePtr TeamModuleScriptable::GetTeamIcon(int id) const { return AtOrFirst(TeamIconList, id); }

SpritePtr TeamModuleScriptable::GetEmoji(int id) const { return AtOrFirst(EmojiList, id); }

SpritePtr TeamModuleScriptable::GetGenderSprite(int id) const { return AtOrFirst(GenderList, id); }

SpritePtr TeamModuleScriptable::GetZodiacSprite(int id) const { return AtOrFirst(ZodiacSignList, id); }

const SideTab& TeamModuleScriptable::GetSideTabClass(SelectSideType selectTeamType) const {
  const auto tab = std::ranges::find(SideTabList, selectTeamType, &SideTab::selectSideType);
  // SideTabList must not be empty, because front() is undefined then. The reference points into
  // the list, so it must not be kept across a change of the list.
  return tab != SideTabList.end() ? *tab : SideTabList.front();
}

int TeamModuleScriptable::GetRandomTeamId() {
  constexpr int kMinId = 1'000'000;
  constexpr int kEndOfIds = 99'999'999;
  // The limits keep the id to seven or eight digits.
  return Random::Range(kMinId, kEndOfIds);
}

std::string TeamModuleScriptable::GetUniqueId() const {
  std::string id = Concat(GetRandomTeamId());
  while (CheckUserIdIsExist(id)) id = Concat(GetRandomTeamId());
  return id;
}

bool TeamModuleScriptable::CheckUserIdIsExist(const std::string& Id) const {
  // Players and teams share one range of ids, so an id used by either is taken. The invented ones
  // count before they are uploaded, which keeps a series of new ids apart.
  return AllUsers::GetUserDetail(Id) || AllTeams::GetTeamDetail(Id) ||
         std::ranges::count(AllUserList, Id, &LBUserDetail::ID) > 0 ||
         std::ranges::count(AllTeamList, Id, &TeamDetail::TeamID) > 0;
}
