#include "game/social/lives/AcceptedLives.h"

#include <algorithm>

#include "engine/cloud/DocumentRef.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/lives/WaitingLives.h"

namespace {

constexpr char kAcceptedLivesKey[] = "AcceptedLives";
constexpr size_t kMaxAcceptedKept = 50;
constexpr size_t kMaxAcceptedShared = 200;

std::string PlayerId() { return SPrefs::GetString(DBKeys::Login_UserID); }

// Returns the line that stands for an accepted life, in the local store and in the shared document. The sender's id
// comes from another device and could contain line breaks, so they are replaced.
std::string LineOf(const LifeKey& life) {
  return Concat(PlayerId(), ":", int(life.source), ":", life.time, ":", Strings::Replace(life.sender, "\n", " "));
}

std::vector<std::string> AcceptedLines() {
  std::vector<std::string> lines = Strings::Split(SPrefs::GetString(kAcceptedLivesKey), '\n');
  std::erase(lines, "");
  return lines;
}

DocumentRef SharedLives(const std::string& player) {
  return FirebaseDocumentPaths::GetLBLifeUserData(player).In("Accepted").At("Lives");
}

// Shares the accepted lives between the player's devices, through a document in the cloud. The names of its fields are
// the lines from LineOf, and their values are the Unix seconds at which the lives were accepted.
struct OtherDevices : Tracked {
  void Hear(const DocumentChanges& changes);
  void Share(Fields lines);
  // Adds the lives that were accepted on this device but are missing in the document, for example because it was
  // offline.
  void ShareMissing();

  Listening listening;
  std::string player;
  Fields accepted;
  bool isKnown = false;
  bool hasFailed = false;
  Callback<> changed;
};
PerApp<OtherDevices> others;

void OtherDevices::Hear(const DocumentChanges& changes) {
  const Document stored = changes.Single();
  const bool isFirst = !std::exchange(isKnown, true);
  accepted = stored.GetFields();
  if (isFirst) ShareMissing();
  changed();
}

void OtherDevices::ShareMissing() {
  Fields missing;
  for (const std::string& line : AcceptedLines()) {
    if (line.starts_with(player + ":") && !accepted.contains(line)) missing[line] = Clock::Utc().Unix();
  }
  if (!missing.empty()) Share(std::move(missing));
}

void OtherDevices::Share(Fields lines) {
  std::vector<std::pair<int64_t, std::string>> oldest;
  for (const auto& [line, second] : accepted) oldest.emplace_back(second.AsInteger().value_or(0), line);
  std::ranges::sort(oldest);
  for (size_t surplus = 0; surplus + kMaxAcceptedShared < oldest.size(); ++surplus)
    lines[oldest[surplus].second] = FieldValue::DeleteField();
  const DocumentRef shared = SharedLives(player);
  if (!shared) return;
  const Promise<CloudResult> write = shared.Merge(std::move(lines));
  // Remembers the failure, so that Follow tries again. Until then, another device would offer these lives again.
  write.Then(this, [this](CloudResult result) { hasFailed |= result != CloudResult::Done; });
  CloudErrors::LogIfFailed(write, "lives accepted on this device");
}

}  // namespace

void AcceptedLives::Add(const LifeKey& life) {
  std::vector<std::string> lines = AcceptedLines();
  if (lines.size() >= kMaxAcceptedKept) lines.erase(lines.begin());
  lines.push_back(LineOf(life));
  SPrefs::SetString(kAcceptedLivesKey, Strings::Join(lines, "\n"));
  if (others->player == PlayerId()) others->Share({{LineOf(life), Clock::Utc().Unix()}});
}

bool AcceptedLives::Has(const LifeKey& life) {
  const bool isElsewhere = others->player == PlayerId() && others->accepted.contains(LineOf(life));
  return isElsewhere || std::ranges::count(AcceptedLines(), LineOf(life)) > 0;
}

void AcceptedLives::Follow(Callback<> changed) {
  others->changed = std::move(changed);
  const std::string player = MyLoginManager::IsLoggedIn() ? PlayerId() : "";
  if (others->player == player && (others->listening.IsActive() || player.empty())) {
    if (std::exchange(others->hasFailed, false)) others->ShareMissing();
    return;
  }
  others->listening.Stop();
  others->player = player;
  others->accepted.clear();
  others->isKnown = false;
  others->hasFailed = false;
  if (const DocumentRef shared = SharedLives(player)) others->listening = shared.Listen(&*others, &OtherDevices::Hear);
}

bool AcceptedLives::IsKnown() { return others->isKnown; }
