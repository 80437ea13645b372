#pragma once

#include "engine/objects/Component.h"

// Stands before the play scene: reads the reached level, which unlocks the boosters, and moves on.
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
