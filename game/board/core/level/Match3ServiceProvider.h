#pragma once

#include "engine/objects/Component.h"

class DeviceQualityHandler;
class GameConfigManager;
class MyCandyLevelMaster;
class MyMockScoreManager;
class Signals;

// The process's services, for board code that the container does not fill. Tips, cheats and level tests are reached
// through their ports.
class Match3ServiceProvider final : public Component {
 public:
  static inline Ref<Match3ServiceProvider> Instance;
  static void Describe(Description<Match3ServiceProvider>& type);

  void Initialize() { Instance = this; }
  void Dispose();

  Signals& SignalBus() const { return *_signalBus; }
  MyCandyLevelMaster& LevelManager() const { return *_levelManager; }
  MyMockScoreManager& MockScoreManager() const { return *_mockScoreManager; }
  DeviceQualityHandler& DeviceQualityManager() const { return *_deviceQualityManager; }
  GameConfigManager& GameConfigurationManager() const { return *_gameConfigurationManager; }

 private:
  Ref<Signals> _signalBus;
  Ref<MyCandyLevelMaster> _levelManager;
  Ref<MyMockScoreManager> _mockScoreManager;
  Ref<DeviceQualityHandler> _deviceQualityManager;
  Ref<GameConfigManager> _gameConfigurationManager;
};
