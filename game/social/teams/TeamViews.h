#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"
#include "game/services/accounts/records/TeamDetail.h"

class Component;
class Image;
class Text;

// Shows teams' and players' records on the screen. The records come from other devices, so these functions accept any
// value. Each label or picture may be null.
namespace TeamViews {

inline constexpr char kPublic[] = "Public";
inline constexpr char kPrivate[] = "Private";
inline constexpr int kMaxMembers = 50;

// Shows the text exactly as written, but on one line and cut to the length of a label.
void ShowText(Text* label, std::string_view text);
void ShowNumber(Text* label, int number);
// Shows for example "24/30". A team with more than 30 members is shown out of 50: "34/50".
void ShowMemberCount(Text* label, int members);
void ShowType(Text* label, std::string_view teamType);
void ShowBadge(Image* badge, int teamIcon);
void SetShown(GameObject* part, bool shown);
void SetShown(const Component* part, bool shown);

// Whether the text has characters that the chat's fonts can't show, such as emojis: those beyond Unicode's basic plane.
bool HasSurrogates(std::string_view text);
std::string WithoutSurrogates(std::string_view text);

}  // namespace TeamViews

// The parts of the template "teams/summary", which shows a team's data.
struct AboutTeam {
  static void Describe(Description<AboutTeam>& type);

  void Show(const TeamDetail& team) const;

  Ref<Image> teamIcon;
  Ref<Text> teamName;
  Ref<Text> description;
  Ref<Text> teamType;
  Ref<Text> teamScore;
  Ref<Text> requiredLevel;
  Ref<Text> helps;
  Ref<Text> members;
  Ref<Text> TeamID;
};
