#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"

class Accounts;
class RemoteConfig;
class Telemetry;

// Starts the cloud services and returns them. For the documents, use Documents.h instead.
namespace Cloud {

// Resolves to Done or Failed in a later frame. Needs no network, and can be called again at any time.
Promise<CloudResult> Start();
bool IsStarted();

// These three return null until Start has succeeded.
Ref<RemoteConfig> GetRemoteConfig();
Ref<Accounts> GetAccounts();
Ref<Telemetry> GetTelemetry();

// Returns the telemetry even before Start has succeeded, for analytics events that cannot wait for it.
Telemetry& Analytics();

// Called at the start of each frame. Looks for changed documents, and reads them for the listeners.
void Update();

}  // namespace Cloud
