#include "game/social/inbox/UnsettledClaims.h"

#include <set>

#include "engine/cloud/Documents.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/PlayerDeeds.h"

namespace {

constexpr char kUnsettledKey[] = "UnsettledClaims";

std::string StartOfNotes(std::string_view kind) {
  return Concat(SPrefs::GetString(DBKeys::Login_UserID), " ", kind, " ");
}

// Claims that this run of the game has sent and that have no answer yet. The code that sent them still waits for it.
PerApp<std::multiset<std::string>> underWay;

std::vector<std::string> AllNotes() {
  std::vector<std::string> notes = Strings::Split(SPrefs::GetString(kUnsettledKey), '\n');
  std::erase(notes, "");
  return notes;
}

void StoreNotes(const std::vector<std::string>& notes) {
  if (notes.empty()) return SPrefs::DeleteKey(kUnsettledKey);
  SPrefs::SetString(kUnsettledKey, Strings::Join(notes, "\n"));
}

}  // namespace

std::string UnsettledClaims::NewTry() {
  constexpr size_t kDevices = 1'000'000;
  return Concat(Strings::Hash()(Installation::Name()) % kDevices, "-", Clock::Utc().Ticks());
}

DocumentRef UnsettledClaims::NotesOfTries() {
  return Documents::At(DeedPaths::PlayerNotes(SPrefs::GetString(DBKeys::Login_UserID)));
}

bool UnsettledClaims::IsKnown(const Document& read) { return read.IsFound() || read.result == CloudResult::Missing; }

bool UnsettledClaims::WentThrough(const Document& notesOfTries, std::string_view claim) {
  return notesOfTries.Has(PlayerDeeds::FieldOfTry(claim.substr(claim.rfind('/') + 1)));
}

void UnsettledClaims::Note(std::string_view kind, std::string_view claim) {
  std::vector<std::string> notes = AllNotes();
  notes.push_back(Concat(StartOfNotes(kind), claim));
  underWay->insert(notes.back());
  StoreNotes(notes);
}

bool UnsettledClaims::Settle(std::string_view kind, std::string_view claim, CloudResult answer) {
  std::vector<std::string> notes = AllNotes();
  const std::string note = Concat(StartOfNotes(kind), claim);
  underWay->extract(note);
  const auto first = std::ranges::find(notes, note);
  if (first == notes.end()) return false;
  if (answer == CloudResult::Offline || answer == CloudResult::Failed) return true;
  answer == CloudResult::Done ? void(std::erase(notes, note)) : void(notes.erase(first));
  StoreNotes(notes);
  return true;
}

std::vector<std::string> UnsettledClaims::Left(std::string_view kind) {
  const std::string start = StartOfNotes(kind);
  std::vector<std::string> claims;
  for (const std::string& note : AllNotes()) {
    if (note.starts_with(start) && !underWay->contains(note)) claims.push_back(note.substr(start.size()));
  }
  return claims;
}
