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

// content/collections/Settings.json. Of a name that stands twice the later one holds.
struct GameConfigs {
  static void Describe(Description<GameConfigs>& type);

  void AfterLoad();
  std::optional<std::string> GetConfiguration(std::string_view key) const;

  std::vector<GameConfigsEntity> Settings;
  StringMap<std::optional<std::string>> SettingsDic;
};

// The designers' numbers, read-only and there from its creation on. A name that is missing, or a text that does not
// read as the wanted type, gives the caller's default.
class GameConfigManager final : public InjectedBaseManager<GameConfigManager> {
 public:
  static constexpr char kPath[] = "_sources/collections/Settings";

  static inline Ref<GameConfigManager> Instance;

  std::string GetStringConfiguration(std::string_view name, std::string_view defaultValue = {}) const;
  int GetIntConfiguration(std::string_view name, int defaultValue) const;
  // With a decimal point in every region; a comma parts thousands.
  float GetFloatConfiguration(std::string_view name, float defaultValue) const;
  bool GetBoolConfiguration(std::string_view name, bool defaultValue) const;
  // The value is a JSON list; any other throws.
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
