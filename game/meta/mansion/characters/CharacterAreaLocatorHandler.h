#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/objects/Component.h"
#include "engine/objects/Strings.h"

struct CharacterLastLocator {
  static void Describe(Description<CharacterLastLocator>& type);

  int areaId = 0;
  std::string locatorName;
  float rotation = 0;
};

// Remembers where on the map each character stood last.
class CharacterAreaLocatorHandler final : public Component {
 public:
  static inline Ref<CharacterAreaLocatorHandler> Instance;

  static std::string RemoveCloneCaptionFromName(std::string_view name) { return Strings::Replace(name, "(Clone)", ""); }

  void AddLastLocator(const std::string& characterName, int areaId, const std::string& LocatorName, float rotation);
  // These two return the character's last place, or empty values if that was in another area.
  std::string GetLastLocator(const std::string& characterName, int areaId) const;
  std::pair<std::string, float> GetLastLocatorAndRotation(const std::string& characterName, int areaId) const;
  void LoadLastLocator();
  void SaveLastLocator() const;

  void OnCreated() override;
  void OnStart() override { LoadLastLocator(); }

 private:
  using Locators = std::map<std::string, CharacterLastLocator>;

  std::string Key() const;

  Locators characterLastLocatorPair;
};
