#include "game/social/teams/TeamViews.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"

namespace {

constexpr int kLongestLabel = 60;

bool IsBeyondBasicPlane(char32_t code) { return Utf16Length(code) > 1; }

}  // namespace

void TeamViews::ShowText(Text* label, std::string_view text) {
  std::string line = CutToUtf16Length(text, kLongestLabel);
  std::ranges::replace_if(line, [](unsigned char letter) { return letter < ' '; }, ' ');
  if (label) label->SetPlain(line);
}

void TeamViews::ShowNumber(Text* label, int number) { ShowText(label, FormatLocal("{0:n0}", number)); }

void TeamViews::ShowMemberCount(Text* label, int members) {
  const int usual = APIHandler::MaxPlayersCountForTeam_New;
  ShowText(label, Concat(std::clamp(members, 1, kMaxMembers), "/", members > usual ? kMaxMembers : usual));
}

void TeamViews::ShowType(Text* label, std::string_view teamType) {
  if (label) label->SetTerm(teamType == kPrivate ? kPrivate : kPublic);
}

void TeamViews::ShowBadge(Image* badge, int teamIcon) {
  if (badge && APIHandler::THIS) badge->SetSprite(APIHandler::THIS->teamModuleScriptable->GetTeamIcon(teamIcon));
}

void TeamViews::SetShown(GameObject* part, bool shown) {
  if (part) part->SetActive(shown);
}

void TeamViews::SetShown(const Component* part, bool shown) {
  if (part) part->Object().SetActive(shown);
}

bool TeamViews::HasSurrogates(std::string_view text) {
  return std::ranges::any_of(Utf8::Decode(text), IsBeyondBasicPlane);
}

std::string TeamViews::WithoutSurrogates(std::string_view text) {
  std::u32string codes = Utf8::Decode(text);
  std::erase_if(codes, IsBeyondBasicPlane);
  return Utf8::Encode(codes);
}

void AboutTeam::Describe(Description<AboutTeam>& type) {
  type.Field("teamIcon", &AboutTeam::teamIcon)
      .Field("teamName", &AboutTeam::teamName)
      .Field("description", &AboutTeam::description)
      .Field("teamType", &AboutTeam::teamType)
      .Field("teamScore", &AboutTeam::teamScore)
      .Field("requiredLevel", &AboutTeam::requiredLevel)
      .Field("helps", &AboutTeam::helps)
      .Field("members", &AboutTeam::members)
      .Field("TeamID", &AboutTeam::TeamID);
}

void AboutTeam::Show(const TeamDetail& team) const {
  using namespace TeamViews;
  ShowBadge(teamIcon, team.TeamIcon);
  ShowText(teamName, team.TeamName);
  ShowText(description, PlayerTexts::InReadersLanguage(team.TeamDESC));
  ShowType(teamType, team.TeamType);
  ShowNumber(teamScore, team.TeamScore);
  ShowNumber(requiredLevel, team.RequiredLevel);
  ShowNumber(helps, team.Help);
  ShowMemberCount(members, team.Member);
  ShowText(TeamID, team.TeamID);
}
