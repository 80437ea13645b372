#pragma once

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/services/InjectedBaseManager.h"

struct GameConfigsEntity {
  static void Describe(Description<GameConfigsEntity>& type);

  std::string name;
  std::optional<std::string> value;
};

// The rows of content/collections/Settings.json. If a name is there twice, the later row counts.
struct GameConfigs {
  static void Describe(Description<GameConfigs>& type);

  void AfterLoad();
  std::optional<std::string> GetConfiguration(std::string_view key) const;

  std::vector<GameConfigsEntity> Settings;
  StringMap<std::optional<std::string>> SettingsDic;
};

// Reads the settings that designers change in content/collections/Settings.json. They are available as soon as this
// object exists. If a setting is missing, or isn't of the wanted type, the functions return `defaultValue`.
class GameConfigManager final : public InjectedBaseManager<GameConfigManager> {
 public:
  static constexpr char kPath[] = "_sources/collections/Settings";

  static inline Ref<GameConfigManager> Instance;

  std::string GetStringConfiguration(std::string_view name, std::string_view defaultValue = {}) const;
  int GetIntConfiguration(std::string_view name, int defaultValue) const;
  // Expects a decimal point, whatever the player's language. Commas may separate thousands, as in "1,250.5".
  float GetFloatConfiguration(std::string_view name, float defaultValue) const;
  bool GetBoolConfiguration(std::string_view name, bool defaultValue) const;
  // Reads a JSON list. An empty text is an empty list, and any other text throws an exception.
  template <class T>
  std::vector<T> GetListConfiguration(std::string_view name, const std::vector<T>& defaultValue) const {
    const std::string text = GetStringConfiguration(name, Json::Write(defaultValue));
    std::vector<T> list;
    if (text.empty() || text == "null" || Json::ReadInto(list, text)) return list;
    throw std::runtime_error(Concat("the setting ", name, " is no list: ", Json::Error()));
  }

  void OnCreated() override;
  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  void LoadCollection();

  std::shared_ptr<GameConfigs> _gameConfigurationCollection;
};
