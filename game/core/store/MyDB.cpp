#include "game/core/store/MyDB.h"

#include <cmath>
#include <limits>

#include "engine/bundles/Bundles.h"
#include "engine/files/Preferences.h"
#include "engine/json/Node.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/Switches.h"

namespace {

constexpr std::pair<const char*, int> kFirstRunDefaults[] = {
    {DBKeys::IsFreshGameInstalled, 1}, {DBKeys::LifeStorage, 5},
    {DBKeys::CoinStorage, 100},        {DBKeys::StarStorage, 0},
    {DBKeys::ActiveAreaNo, 1},         {DBKeys::ActiveEpisodeNo, 1},
    {DBKeys::StoryEpisodeNo, 1},       {DBKeys::isLocalNotificationSet, 0},
};

std::string TextOf(const FormatValue& value) {
  return std::visit([](const auto& plain) { return Concat(plain); }, value.value);
}

std::optional<double> NumberOf(const FormatValue& value) {
  return std::visit([](const auto& plain) { return Json::Node(plain).AsReal(); }, value.value);
}

std::optional<int> IntegerOf(const FormatValue& value) {
  const std::optional<double> number = NumberOf(value);
  if (!number) return std::nullopt;
  const double whole = std::nearbyint(*number);
  const bool fits = whole >= std::numeric_limits<int>::min() && whole <= std::numeric_limits<int>::max();
  return fits ? std::optional(int(whole)) : std::nullopt;
}

void StoreDefaults() {
  SPrefs::DeleteAll();
  for (const auto& [key, value] : kFirstRunDefaults) MyDB::SETDATA(key, value);
  for (const Switch* const each : {&DBKeys::Music, &DBKeys::Sound, &DBKeys::HintsOnOffKey}) each->Set(each->IsOn());
}

// True once this process has checked the store for damage. If IsFreshGameInstalled is missing at a later restart, the
// game itself has deleted it.
PerApp<bool> hasLookedForDamage;

// Adds missing default values to a store that was damaged, and then returns true. Such a store isn't new, even if
// IsFreshGameInstalled is missing.
bool MendDefaults() {
  const bool isDamaged = Preferences::FoundDamage() == Preferences::Damage::Partial;
  if (std::exchange(*hasLookedForDamage, true) || !isDamaged) return false;
  // The damaged store may have lost its latest changes. The cloud save still has them under this installation's old
  // name, so take a new name.
  Installation::RenewName();
  for (const auto& [key, value] : kFirstRunDefaults) {
    // Coins and stars aren't set to their defaults. SharedBalances::MendBalances restores them from the last sync.
    const bool isBalance = MyDB::IsMainStorageAndBalanceLessthenZero(key, -1);
    if (!isBalance && !MyDB::HasKey(key)) MyDB::SETDATA(key, value);
  }
  return true;
}

}  // namespace

// IsFreshGameInstalled is 1 in a store that is in use. It is 0 if the device was cleared for another player. Then the
// downloaded bundles stay, because the new player needs them too.
void MyDB::CheckFirstRun() {
  // Another window has the game open. This process may see an old state of the store, and must not delete the bundles.
  if (Preferences::AreInUse()) return;
  const bool hasMarker = HasKey(DBKeys::IsFreshGameInstalled);
  const bool isMended = MendDefaults();
  if (hasMarker ? GetIntData(DBKeys::IsFreshGameInstalled) != 0 : isMended) return;
  IsNewGameFirstStart = true;
  hasMarker ? StoreDefaults() : ResetDatabase();
}

void MyDB::ResetDatabase() {
  Bundles::ClearAll();
  StoreDefaults();
}

int MyDB::GetIntData(std::string_view key) { return SPrefs::GetInt(key); }
float MyDB::GetFloatData(std::string_view key) { return SPrefs::GetFloat(key); }
std::string MyDB::GetStringData(std::string_view key) { return SPrefs::GetString(key); }
bool MyDB::HasKey(std::string_view key) { return SPrefs::HasKey(key); }

bool MyDB::IsMainStorageAndBalanceLessthenZero(std::string_view key, int balance) {
  return (key == DBKeys::CoinStorage || key == DBKeys::StarStorage) && balance < 0;
}

bool MyDB::MeansInteger(TypeTag tag) { return !tag || *tag == *GetTypeClass::IntType(); }

bool MyDB::Store(std::string_view key, const FormatValue& value, TypeTag tag) {
  if (MeansInteger(tag)) {
    const std::optional<int> integer = IntegerOf(value);
    if (integer) SPrefs::SetInt(key, IsMainStorageAndBalanceLessthenZero(key, *integer) ? 0 : *integer);
    return integer.has_value();
  }
  if (*tag == *GetTypeClass::StringType()) {
    SPrefs::SetString(key, TextOf(value));
    return true;
  }
  if (*tag != *GetTypeClass::FloatType()) return false;
  const std::optional<double> number = NumberOf(value);
  if (number) SPrefs::SetFloat(key, float(*number));
  return number.has_value();
}
