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

// Once in a process: a marker that goes later has been deleted.
PerApp<bool> hasLookedForDamage;

// What a damaged disk has left is no new store, even without the marker.
bool MendDefaults() {
  const bool isDamaged = Preferences::FoundDamage() == Preferences::Damage::Partial;
  if (std::exchange(*hasLookedForDamage, true) || !isDamaged) return false;
  // What it has saved in the cloud may be ahead of this.
  Installation::RenewName();
  for (const auto& [key, value] : kFirstRunDefaults) {
    // What is missing of the balances may still be known elsewhere.
    const bool isBalance = MyDB::IsMainStorageAndBalanceLessthenZero(key, -1);
    if (!isBalance && !MyDB::HasKey(key)) MyDB::SETDATA(key, value);
  }
  return true;
}

}  // namespace

// A marker of 0 is that of a device which was cleared for another player. What it has downloaded serves him too.
void MyDB::CheckFirstRun() {
  // What is seen of another window's store may be old, and its bundles are in use.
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
