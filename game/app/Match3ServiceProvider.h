/*
 * Gives global access to one object that refers to eight services. Describe lists the fields to
 * inject, Initialize publishes the object through Instance, and Dispose withdraws it. The getters
 * dereference without a check, so they need a provider that has been injected, and callers must
 * expect an empty Instance.
 */
#pragma once

#include "engine/objects/Component.h"

// Declarations are enough for Ref fields and returned references, so this header needn't include
// those of the services.
class DeviceQualityHandler;
class GameConfigManager;
class Match3LevelAnalysisManager;
class MyCandyLevelMaster;
class MyCheatManager;
class MyMockScoreManager;
class MyTipManager;
class Signals;

// Provides these services to code that can't have them injected. No code uses it at present.
class Match3ServiceProvider final : public Component {
 public:
  static inline Ref<Match3ServiceProvider> Instance;
  static void Describe(Description<Match3ServiceProvider>& type);

  // Replaces an earlier entry: the provider initialized last holds.
  void Initialize() { Instance = this; }
  void Dispose();

  Signals& SignalBus() const { return *_signalBus; }
  MyTipManager& TipManager() const { return *_tipManager; }
  MyCheatManager& CheatManager() const { return *_cheatManager; }
  MyCandyLevelMaster& LevelManager() const { return *_levelManager; }
  Match3LevelAnalysisManager& LevelTestManager() const { return *_levelTestManager; }
  MyMockScoreManager& MockScoreManager() const { return *_mockScoreManager; }
  DeviceQualityHandler& DeviceQualityManager() const { return *_deviceQualityManager; }
  GameConfigManager& GameConfigurationManager() const { return *_gameConfigurationManager; }

 private:
  Ref<Signals> _signalBus;
  Ref<MyTipManager> _tipManager;
  Ref<MyCheatManager> _cheatManager;
  Ref<MyCandyLevelMaster> _levelManager;
  Ref<Match3LevelAnalysisManager> _levelTestManager;
  Ref<MyMockScoreManager> _mockScoreManager;
  Ref<DeviceQualityHandler> _deviceQualityManager;
  Ref<GameConfigManager> _gameConfigurationManager;
};
