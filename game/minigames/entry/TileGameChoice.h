#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The scene "Game". The player chooses one of the two tile games here, or returns to the main screen.
class TileGameChoice final : public Component {
 public:
  static void Describe(Description<TileGameChoice>& type);

  void OnStart() override;
  void OnUpdate() override;

 private:
  void Choose(const std::string& scene);
  void GoHome();

  Ref<Text> level;
};
