#include "engine/cloud/Cloud.h"

#include "engine/cloud/Accounts.h"
#include "engine/cloud/CloudServices.h"
#include "engine/cloud/RemoteConfig.h"
#include "engine/cloud/Telemetry.h"

Promise<CloudResult> Cloud::Start() { return CloudServices::Current().Start(); }

bool Cloud::IsStarted() { return CloudServices::Current().IsStarted(); }

Ref<RemoteConfig> Cloud::GetRemoteConfig() { return CloudServices::Current().Running().remoteConfig.get(); }
Ref<Accounts> Cloud::GetAccounts() { return CloudServices::Current().Running().accounts.get(); }
Ref<Telemetry> Cloud::GetTelemetry() { return CloudServices::Current().Running().telemetry.get(); }

void Cloud::Update() {
  if (CloudServices* services = CloudServices::IfMade()) services->Update();
}

Telemetry& Cloud::Analytics() { return *CloudServices::Current().GetTelemetry(); }
