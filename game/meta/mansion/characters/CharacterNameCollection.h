#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

struct ClientNames {
  static void Describe(Description<ClientNames>& type);

  int AreaID = 0;
  std::string ClientName;
};

// Knows the names for the speakers' banners. Each name is also a text key, so that languages with another script can
// translate it.
class CharacterNameCollection final : public Component {
 public:
  static inline Ref<CharacterNameCollection> Instance;

  static void Describe(Description<CharacterNameCollection>& type);

  // Returns the name of the character with this code letter. If no character has the letter, returns the name of the
  // guest whose episode is playing.
  std::string GetMultiLanguagedCharacterNameFromCode(char CharacterNameCode) const;
  // Returns an empty text if the area has no guest.
  std::string GetMultiLanguagedCharacterName(int AreaId) const;

  void OnCreated() override;

 private:
  // By code letter, for example "D" for Olivia.
  std::map<std::string, std::string> CharacterNames;
  std::vector<ClientNames> AllClientsName;
};
