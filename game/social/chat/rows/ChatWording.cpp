/*
 * Trims texts written by players, and the notices built from their names, to a size that a chat
 * row can hold. Messages and slogans first pass through the reader's language, then through one
 * shared helper that cuts and cleans them.
 */
#include "game/social/chat/rows/ChatWording.h"

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/draw/text/Utf8.h"
#include "engine/ui/Terms.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

namespace {

constexpr int kMaxLineBreaks = 7;
constexpr int kLongestSlogan = 100;

// Keeps the first `lineBreaks` newlines and turns later ones, like other control characters, into
// spaces: with 7, the eighth newline becomes a space.
std::string Fitted(std::string_view text, int units, int lineBreaks) {
  std::string fitted = CutToUtf16Length(text, units);
  for (char& sign : fitted) {
    // Where `char` is signed, the bytes of non-ASCII characters are negative, so they are left
    // alone.
    if (sign >= 0 && sign < ' ' && (sign != '\n' || --lineBreaks < 0)) sign = ' ';
  }
  return fitted.size() < text.size() ? fitted + "…" : fitted;
}

}  // namespace

std::string ChatWording::Message(std::string_view text) {
  return Fitted(PlayerTexts::InReadersLanguage(text), kLongestMessage, kMaxLineBreaks);
}

std::string ChatWording::Name(const LBUserDetail& player, int units) {
  return ServesAsName(player.DisplayName) ? Fitted(player.DisplayName, units, 0) : Terms::Get("Player");
}

std::string ChatWording::Slogan(const LBUserDetail& player) {
  return Fitted(PlayerTexts::InReadersLanguage(player.Slogan), kLongestSlogan, 0);
}

std::string ChatWording::Invitation(const TeamDetail& team) {
  return Terms::Get("Team {0} is looking for members.\nGet free Life here.", {Fitted(team.TeamName, kLongestName, 0)});
}

std::string ChatWording::Refusal(const TeamDetail& team) {
  return Terms::Get("teams.declined", {Fitted(team.TeamName, kLongestName, 0)});
}
