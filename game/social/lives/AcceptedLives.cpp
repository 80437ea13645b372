#include "game/social/lives/AcceptedLives.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/social/lives/WaitingLives.h"

namespace {

constexpr char kAcceptedLivesKey[] = "AcceptedLives";
constexpr size_t kMostAcceptedKept = 50;

// One line for each; other devices write the sender.
std::string LineOf(const LifeKey& life) {
  return Concat(SPrefs::GetString(DBKeys::Login_UserID), ":", int(life.source), ":", life.time, ":",
                Strings::Replace(life.sender, "\n", " "));
}

std::vector<std::string> AcceptedLines() {
  std::vector<std::string> lines = Strings::Split(SPrefs::GetString(kAcceptedLivesKey), '\n');
  std::erase(lines, "");
  return lines;
}

}  // namespace

void AcceptedLives::Add(const LifeKey& life) {
  std::vector<std::string> lines = AcceptedLines();
  if (lines.size() >= kMostAcceptedKept) lines.erase(lines.begin());
  lines.push_back(LineOf(life));
  SPrefs::SetString(kAcceptedLivesKey, Strings::Join(lines, "\n"));
}

bool AcceptedLives::Has(const LifeKey& life) { return std::ranges::count(AcceptedLines(), LineOf(life)) > 0; }
