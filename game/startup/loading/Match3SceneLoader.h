#pragma once

#include "engine/objects/Component.h"

class GameConfigManager;
class LoadingManager;
class ReadyAtlases;
class Signals;

// Starts the level when its scene and the pictures in `_atlases` are loaded. Then the curtain opens.
class Match3SceneLoader final : public Component {
 public:
  static void Describe(Description<Match3SceneLoader>& type);

  void OnStart() override;

 private:
  Routine StartWhenReady();
  void StartLevel();
  void StartEditorLevel();

  Ref<ReadyAtlases> _atlases;
  Ref<Signals> _signalBus;
  Ref<LoadingManager> _loadingManager;
  Ref<GameConfigManager> _gameConfigurationManager;
};
