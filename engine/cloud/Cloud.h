#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"

class Accounts;
class RemoteConfig;
class Telemetry;

// The door to the services; the documents have theirs in Documents.h.
namespace Cloud {

// Done or Failed, in a later frame. It needs no network, and may be called again at any time.
Promise<CloudResult> Start();
bool IsStarted();

// None until Start has succeeded.
Ref<RemoteConfig> GetRemoteConfig();
Ref<Accounts> GetAccounts();
Ref<Telemetry> GetTelemetry();

// The telemetry also before Start has succeeded, for events that do not wait for it.
Telemetry& Analytics();

// The first pass of a frame.
void Update();

}  // namespace Cloud
