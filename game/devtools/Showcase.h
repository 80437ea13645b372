#pragma once

#include <string>

#include "engine/objects/Component.h"

class List;

// Leads through the scenes that show the kit. Of the children of "pages" one is shown at a time, and "ranking" is
// filled with made-up players.
class Showcase final : public Component {
 public:
  static void Describe(Description<Showcase>& type);

  void Open(const std::string& scene);
  // The first page follows the last.
  void TurnPage();

  void OnStart() override;

 private:
  Ref<GameObject> pages;
  Ref<List> ranking;
  size_t page = 0;
};
