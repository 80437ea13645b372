#pragma once

#include "engine/objects/Component.h"

// The loader, which runs before the play scene. Reads the level that the player has reached, because it unlocks the
// boosters. Then loads the play scene.
class LoadSceneManager final : public Component {
 public:
  static constexpr char kPlayScene[] = "Play";
  static inline Ref<LoadSceneManager> instance;
  static void Describe(Description<LoadSceneManager>& type);

  void LoadMenuScene();

  void OnCreated() override { instance = this; }
  void OnStart() override;

 private:
  bool isLoadMenu = false;
};
