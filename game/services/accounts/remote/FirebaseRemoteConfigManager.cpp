/*
 * Fetches the remote configuration and hands each value to its entry in baseConfigs. Control runs
 * in one chain: OnCreated waits for the cloud, Init gets the service, SetDefaultData registers the
 * defaults and starts the fetch, and FetchComplete leads through SetData to SetFirebaseData. Every
 * outcome of the fetch takes this path, so the entries receive values even without a connection.
 */
#include "game/services/accounts/remote/FirebaseRemoteConfigManager.h"

#include "engine/cloud/Cloud.h"
#include "engine/objects/Description.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/services/accounts/remote/RemoteSignals.h"

REGISTER(FirebaseRemoteConfigManager);

void FirebaseRemoteConfigManager::Describe(Description<FirebaseRemoteConfigManager>& type) {
  type.Field("remoteConfigType", &FirebaseRemoteConfigManager::remoteConfigType)
      .Field("baseConfigs", &FirebaseRemoteConfigManager::baseConfigs);
}

void FirebaseRemoteConfigManager::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
  FirebaseInit::AddFirebaseInitAction(this, [this] { Init(); });
}

// Without a remote configuration the chain ends here: IsInitlized stays false and OnApplied is not
// raised.
void FirebaseRemoteConfigManager::Init() {
  remoteConfig = Cloud::GetRemoteConfig();
  if (remoteConfig) SetDefaultData();
}

void FirebaseRemoteConfigManager::SetDefaultData() {
  remoteConfig->SetDefaults(GetDefaultData());
  FetchDataAsync();
}

RemoteConfig::Values FirebaseRemoteConfigManager::GetDefaultData() const {
  RemoteConfig::Values defaults;
  for (const Ref<BaseConfig>& entry : baseConfigs) {
    // The same call builds the key in SetFirebaseData, so a default and its value meet under one
    // name. If two entries share a key, emplace keeps the first default and the second is only
    // reported.
    const std::string key = entry->GetConfigId(remoteConfigType);
    if (!defaults.emplace(key, entry->defaultJson).second) Fault::Report(Concat("Two remote values are called ", key));
  }
  return defaults;
}

Promise<> FirebaseRemoteConfigManager::FetchDataAsync() {
  const Promise<> done;
  const Callback<CloudResult> complete(this, &FirebaseRemoteConfigManager::FetchComplete);
  remoteConfig->Fetch().Then(Forever(), [complete, done](CloudResult result) {
    // The result is applied before the promise resolves, so whoever waits for it finds the values
    // in place. It resolves after a failed fetch too.
    complete(result);
    done.Resolve();
  });
  return done;
}

void FirebaseRemoteConfigManager::FetchComplete(CloudResult fetchTask) {
  const bool fetched = fetchTask == CloudResult::Done;
  const char* const failure = fetchTask == CloudResult::Cancelled ? "Fetch canceled." : "Fetch encountered an error.";
  DebugClass::DebugMessageWithColor(fetched ? "Fetch completed successfully!" : failure, "yellow");
  SetData();
  if (fetched)
    DebugClass::DebugNormalMessage("Remote data loaded and ready (last fetch time ", Clock::Utc().ToText(), ").");
  if (fetchTask == CloudResult::Failed) DebugClass::DebugNormalMessage("Fetch failed for unknown reason");
}

void FirebaseRemoteConfigManager::SetData() {
  // Fetched values take effect only once activated, so this must come before the first call of
  // Value.
  remoteConfig->Activate();
  DebugClass::DebugNormalMessage("SetData...");
  // Already true while the entries are being applied; code that needs all the values should wait
  // for OnApplied.
  IsInitlized = true;
  SetFirebaseData();
}

void FirebaseRemoteConfigManager::SetFirebaseData() {
  for (const Ref<BaseConfig>& entry : baseConfigs) {
    const std::string key = entry->GetConfigId(remoteConfigType);
    const RemoteValue value = remoteConfig->Value(key);
    // Caught for each entry, so that one bad value keeps neither the later entries nor OnApplied
    // from their turn.
    try {
      entry->SetData(value);
      DebugClass::DebugMessageWithColor(Concat("<======= ", key, "... ", value.text.value_or(""), " =========>"),
                                        "red");
    } catch (const std::exception& error) {
      DebugClass::DebugMessageWithColor(Concat("SetFirebaseData... ", error.what()), "yellow");
    }
  }
  RemoteSignals::OnApplied.Raise();
}
