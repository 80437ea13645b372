#pragma once

#include "engine/objects/Component.h"

// Opens the store pages of our other games, which content/settings/other-games.json lists.
class OtherGameLinks final : public Component {
 public:
  static void Describe(Description<OtherGameLinks>& type);

  // By its place in that list, from 0: "OtherGameLinks.OpenGame(2)".
  void OpenGame(int index);
};
