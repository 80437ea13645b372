#pragma once

#include <string>

#include "engine/objects/Component.h"

class List;

// Runs the scenes that show the game's widgets and windows. `./play --open Showcase` opens the first of them. `pages`
// has the pages of a scene, of which one is shown at a time. `ranking` is a list of made-up players.
class Showcase final : public Component {
 public:
  static void Describe(Description<Showcase>& type);

  void Open(const std::string& scene);
  // Shows the next page. After the last page, it begins again with the first.
  void TurnPage();

  void OnStart() override;

 private:
  Ref<GameObject> pages;
  Ref<List> ranking;
  size_t page = 0;
};
