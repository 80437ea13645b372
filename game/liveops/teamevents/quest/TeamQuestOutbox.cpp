#include "game/liveops/teamevents/quest/TeamQuestOutbox.h"

#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Promise.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"

namespace {

constexpr float kSecondsBetweenQuestWrites = 1;
constexpr float kSecondsBetweenQuestWritesInLevel = 60;

// One for each player who uses the device.
std::string UnsentQuestKey() { return Concat(TeamQuestOutbox::kKey, "_", CurrentUser::User()->ID); }

}  // namespace

std::string TeamQuestOutbox::Read() {
  std::string& text = CurrentUser::User()->TeamQuestPrefsDatastring;
  if (!SPrefs::HasKey(UnsentQuestKey())) return text;
  SendSoon();
  return text = SPrefs::GetString(UnsentQuestKey());
}

void TeamQuestOutbox::Write(const std::string& text) {
  if (text == Read()) return;
  CurrentUser::User()->TeamQuestPrefsDatastring = text;
  SPrefs::SetString(UnsentQuestKey(), text);
  SendSoon();
}

void TeamQuestOutbox::SendSoon() {
  if (!sending.IsRunning()) sending = Tween::After(this, kSecondsBetweenQuestWrites, [this] { Send(); });
}

void TeamQuestOutbox::Send() {
  const std::string key = UnsentQuestKey();
  if (InternetChecker::IsInternetOff() || !SPrefs::HasKey(key)) return;
  // In a level nearly every move counts, and each write comes back as a whole player record.
  if (Scenes::Active().Name() == SceneNames::kLevel) {
    if (Clock::Unscaled() < nextWriteInLevel) {
      sending = Tween::After(this, kSecondsBetweenQuestWrites, [this] { Send(); });
      return;
    }
    nextWriteInLevel = Clock::Unscaled() + kSecondsBetweenQuestWritesInLevel;
  }
  const std::string text = SPrefs::GetString(key);
  UserManager::UpdateUserFields(CurrentUser::User()->ID, {{LBUserDetail::TeamQuestPrefsDatastring_Path, text}})
      .Then(this, [key, text](CloudResult result) {
        if (result == CloudResult::Done && SPrefs::GetString(key) == text) SPrefs::DeleteKey(key);
      });
}
