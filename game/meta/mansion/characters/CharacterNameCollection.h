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

// The names on the speakers' banners. Each is also a term, so that other scripts can spell it.
class CharacterNameCollection final : public Component {
 public:
  static inline Ref<CharacterNameCollection> Instance;

  static void Describe(Description<CharacterNameCollection>& type);

  // A letter that is nobody's own stands for the guest who speaks.
  std::string GetMultiLanguagedCharacterNameFromCode(char CharacterNameCode) const;
  // Empty for an area without a guest.
  std::string GetMultiLanguagedCharacterName(int AreaId) const;

  void OnCreated() override;

 private:
  // By their code letters.
  std::map<std::string, std::string> CharacterNames;
  std::vector<ClientNames> AllClientsName;
};
