#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The scene "Game": one card for each of the two games, and the way home.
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
