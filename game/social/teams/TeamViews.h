#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"
#include "game/services/accounts/records/TeamDetail.h"

class Component;
class Image;
class Text;

// How records are put on a screen. They come from other devices, so nothing in them is trusted. Every part may be none.
namespace TeamViews {

inline constexpr char kPublic[] = "Public";
inline constexpr char kPrivate[] = "Private";
inline constexpr int kMostMembers = 50;

// As written, on one line, and no longer than any label.
void ShowText(Text* label, std::string_view text);
void ShowNumber(Text* label, int number);
// "24/30"; above 30 out of 50.
void ShowMemberCount(Text* label, int members);
void ShowType(Text* label, std::string_view teamType);
void ShowBadge(Image* badge, int teamIcon);
void SetShown(GameObject* part, bool shown);
void SetShown(const Component* part, bool shown);

// Whether the text holds what the chat's fonts cannot show: anything beyond the basic plane.
bool HasSurrogates(std::string_view text);
std::string WithoutSurrogates(std::string_view text);

}  // namespace TeamViews

// All that the template "teams/summary" tells of a team.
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
