#include "game/liveops/teamevents/quest/TeamQuestOutbox.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Promise.h"
#include "game/core/app/SceneNames.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"

namespace {

constexpr float kSecondsBetweenQuestWrites = 1;
constexpr float kSecondsBetweenQuestTries = 5;
constexpr float kSecondsBetweenQuestWritesInLevel = 60;

// The local store's key for a record that the cloud doesn't have yet. Each player who uses the device has a key of
// their own.
std::string UnsentQuestKey(const std::string& playerId) { return Concat(TeamQuestOutbox::kKey, "_", playerId); }
// The local store's key for the cloud's record, as this device last read or wrote it.
std::string KnownQuestKey(const std::string& playerId) { return Concat("TeamQuestKnownRecord_", playerId); }

}  // namespace

bool TeamQuestOutbox::IsDocumentKnown() {
  return CurrentUser::IsCurrentUserLoaded() && CurrentUser::User()->ID == TeamEventEntry::OwnId();
}

std::string TeamQuestOutbox::LastCloudText() { return SPrefs::GetString(KnownQuestKey(TeamEventEntry::OwnId())); }

std::string TeamQuestOutbox::Read() {
  const std::string playerId = TeamEventEntry::OwnId();
  const std::string unsentKey = UnsentQuestKey(playerId);
  if (SPrefs::HasKey(unsentKey)) {
    SendSoon();
    return SPrefs::GetString(unsentKey);
  }
  if (!IsDocumentKnown()) return LastCloudText();
  const std::string text = CurrentUser::User()->TeamQuestPrefsDatastring;
  if (text != LastCloudText()) SPrefs::SetString(KnownQuestKey(playerId), text);
  return text;
}

std::optional<TeamQuestOutbox::News> TeamQuestOutbox::TakeNews() {
  const std::string playerId = TeamEventEntry::OwnId();
  if (!IsDocumentKnown() || !SPrefs::HasKey(UnsentQuestKey(playerId))) return std::nullopt;
  News news{CurrentUser::User()->TeamQuestPrefsDatastring, LastCloudText()};
  if (news.text == news.before || news.text == underWay) return std::nullopt;
  SPrefs::SetString(KnownQuestKey(playerId), news.text);
  return news;
}

void TeamQuestOutbox::Write(const std::string& text) {
  if (text == Read()) return;
  SPrefs::SetString(UnsentQuestKey(TeamEventEntry::OwnId()), text);
  SendSoon();
}

void TeamQuestOutbox::Forget() {
  SPrefs::DeleteKey(UnsentQuestKey(TeamEventEntry::OwnId()));
  SPrefs::DeleteKey(KnownQuestKey(TeamEventEntry::OwnId()));
}

void TeamQuestOutbox::SendSoon() {
  if (!sending.IsRunning()) sending = Tween::After(this, kSecondsBetweenQuestWrites, [this] { Send(); });
}

void TeamQuestOutbox::Send() {
  const std::string playerId = TeamEventEntry::OwnId();
  if (!SPrefs::HasKey(UnsentQuestKey(playerId))) return;
  const auto tryAgain = [this](float seconds) { sending = Tween::After(this, seconds, [this] { Send(); }); };
  if (InternetChecker::IsInternetOff() || !IsDocumentKnown()) return tryAgain(kSecondsBetweenQuestTries);
  if (!underWay.empty()) return tryAgain(kSecondsBetweenQuestWrites);
  // In a level nearly every move changes the record. Send it once a minute at most, because after each write the server
  // sends the whole public record back.
  if (Scenes::Active().Name() == SceneNames::kLevel) {
    if (Clock::Unscaled() < nextWriteInLevel) return tryAgain(kSecondsBetweenQuestWrites);
    nextWriteInLevel = Clock::Unscaled() + kSecondsBetweenQuestWritesInLevel;
  }
  underWay = SPrefs::GetString(UnsentQuestKey(playerId));
  const auto held = std::make_shared<std::string>();
  const auto attempt = [held, player = FirebaseDocumentPaths::GetLBUserData(playerId), text = underWay,
                        known = LastCloudText()](Transaction& transaction) {
    *held = transaction.Get(player)[LBUserDetail::TeamQuestPrefsDatastring_Path].Text();
    if (*held != known && *held != text) return transaction.Cancel();
    transaction.Update(player, UserManager::Stamped({{LBUserDetail::TeamQuestPrefsDatastring_Path, text}}));
  };
  APIHandler::Count(&APIHandler::FirebaseUpdateRequestCount);
  Documents::Transact(attempt).Then(this,
                                    [this, playerId, held](CloudResult result) { OnAnswer(playerId, result, *held); });
}

void TeamQuestOutbox::OnAnswer(const std::string& playerId, CloudResult result, const std::string& held) {
  const std::string text = std::exchange(underWay, "");
  const bool isOwn = IsDocumentKnown() && CurrentUser::User()->ID == playerId;
  if (result == CloudResult::Done) {
    SPrefs::SetString(KnownQuestKey(playerId), text);
    if (isOwn) CurrentUser::User()->TeamQuestPrefsDatastring = text;
    if (SPrefs::GetString(UnsentQuestKey(playerId)) == text) return SPrefs::DeleteKey(UnsentQuestKey(playerId));
    return SendSoon();
  }
  if (result != CloudResult::Cancelled || !isOwn) {
    sending = Tween::After(this, kSecondsBetweenQuestTries, [this] { Send(); });
    return;
  }
  CurrentUser::User()->TeamQuestPrefsDatastring = held;
  onNews();
}
