#pragma once

#include "engine/cloud/RemoteConfig.h"
#include "game/services/accounts/remote/BaseConfig.h"

// Fetches the remote values once the cloud has started, and has each entry apply its own, however the fetch has ended:
// without a fresh one they get those of the last run, or their defaults.
class FirebaseRemoteConfigManager final : public Component {
 public:
  static inline bool IsInitlized = false;
  static inline Ref<FirebaseRemoteConfigManager> instance;

  static void Describe(Description<FirebaseRemoteConfigManager>& type);

  void Init();
  void SetDefaultData();
  RemoteConfig::Values GetDefaultData() const;
  Promise<> FetchDataAsync();
  void FetchComplete(CloudResult fetchTask);
  void SetData();
  void SetFirebaseData();

  void OnCreated() override;

  RemoteConfigType remoteConfigType = RemoteConfigType::Live;

 private:
  std::vector<Ref<BaseConfig>> baseConfigs;
  Ref<RemoteConfig> remoteConfig;
};
