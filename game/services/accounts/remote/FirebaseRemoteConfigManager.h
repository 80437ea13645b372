#pragma once

#include "engine/cloud/RemoteConfig.h"
#include "game/services/accounts/remote/BaseConfig.h"

// Downloads the remote values as soon as the cloud is ready, and then applies all of them. If the download fails,
// applies the values of the last run, or the defaults.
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
