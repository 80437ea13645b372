/*
 * Loads the settings into a map from name to text and converts a text to the wanted type each time
 * it is asked for. The typed getters build on GetStringConfiguration and fall back to the caller's
 * default when the text can't be read. Creation loads the collection, and preloading loads it
 * again, so the getters need OnCreated or PreloadAssets to have run.
 */
#include "game/shell/settings/GameConfigManager.h"

#include <charconv>
#include <cmath>

#include "engine/files/Assets.h"

REGISTER(GameConfigManager);
CHECK_CONTENT(GameConfigManager::kPath, GameConfigs);

namespace {

template <class Number>
std::optional<Number> ReadNumber(std::string_view text) {
  text = Strings::Trim(text);
  // std::from_chars refuses a leading plus, so it is removed. "+-5" keeps its plus and is
  // therefore refused, not read as -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be a number: "12abc" gives nothing, and neither does "3.5" for an int.
  // std::from_chars also reads "inf" and "nan" as floats, which the last test turns away.
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(double(number))) return std::nullopt;
  return number;
}

std::string WithoutThousandsMarks(const std::string& text) {
  // Commas are removed only before the point or the exponent: "1,250.5" becomes "1250.5", while
  // "1.2,5" keeps its comma and then fails as a number.
  const size_t wholeEnd = std::min(text.find_first_of(".eE"), text.size());
  return Strings::Replace(text.substr(0, wholeEnd), ",", "") + text.substr(wholeEnd);
}

}  // namespace

void GameConfigsEntity::Describe(Description<GameConfigsEntity>& type) {
  type.Field("name", &GameConfigsEntity::name).Field("value", &GameConfigsEntity::value);
}

void GameConfigs::Describe(Description<GameConfigs>& type) { type.Field("Settings", &GameConfigs::Settings); }

void GameConfigs::AfterLoad() {
  SettingsDic.clear();
  for (const GameConfigsEntity& entity : Settings) SettingsDic[entity.name] = entity.value;
}

// A row whose value is null gives the same result as a missing row, so both lead to the default.
// An empty text counts as a value.
std::optional<std::string> GameConfigs::GetConfiguration(std::string_view key) const {
  const auto found = SettingsDic.find(key);
  return found == SettingsDic.end() ? std::nullopt : found->second;
}

std::string GameConfigManager::GetStringConfiguration(std::string_view name, std::string_view defaultValue) const {
  return _gameConfigurationCollection->GetConfiguration(name).value_or(std::string(defaultValue));
}

int GameConfigManager::GetIntConfiguration(std::string_view name, int defaultValue) const {
  return ReadNumber<int>(GetStringConfiguration(name)).value_or(defaultValue);
}

float GameConfigManager::GetFloatConfiguration(std::string_view name, float defaultValue) const {
  return ReadNumber<float>(WithoutThousandsMarks(GetStringConfiguration(name))).value_or(defaultValue);
}

bool GameConfigManager::GetBoolConfiguration(std::string_view name, bool defaultValue) const {
  const std::string text = Strings::Lower(Strings::Trim(GetStringConfiguration(name)));
  // Any text other than "true" or "false", such as "1", gives the default.
  return text == "true" || (text != "false" && defaultValue);
}

void GameConfigManager::OnCreated() {
  if (!Instance) Instance = this;
  LoadCollection();
}

Routine GameConfigManager::PreloadAssets() {
  LoadCollection();
  co_await WaitForAssets();
}

Routine GameConfigManager::InitializeManager() {
  SetManagerReady();
  co_return;
}

void GameConfigManager::LoadCollection() {
  _gameConfigurationCollection = Assets::Load<GameConfigs>(kPath);
  if (_gameConfigurationCollection) return;
  Fault::Report(Concat(kPath, " is missing"));
  // An empty collection stands in for the missing one, because the getters use the pointer without
  // a test.
  _gameConfigurationCollection = std::make_shared<GameConfigs>();
}
