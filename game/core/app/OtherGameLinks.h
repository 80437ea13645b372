#pragma once

#include "engine/objects/Component.h"

// Opens the store pages of our other games. Their addresses are in content/settings/other-games.json.
class OtherGameLinks final : public Component {
 public:
  static void Describe(Description<OtherGameLinks>& type);

  // `index` is the address's place in that file, from 0. Templates call this as "OtherGameLinks.OpenGame(2)".
  void OpenGame(int index);
};
