#include "game/core/services/InternetChecker.h"

#include "engine/device/Device.h"
#include "engine/device/Editor.h"
#include "game/core/globals/Links.h"

REGISTER(InternetChecker);

void InternetChecker::Describe(Description<InternetChecker>& type) {
  type.Field("TestNotOff", &InternetChecker::TestNotOff)
      .Field("host", &InternetChecker::host)
      .Field("slowPingThreshold", &InternetChecker::slowPingThreshold);
}

bool InternetChecker::IsConnectedtoInternet() {
  return Editor::IsInside() && Instance ? !Instance->TestNotOff : !IsInternetOff();
}

bool InternetChecker::IsInternetOff() { return !Device::Current().IsOnline(); }

void InternetChecker::OnCreated() {
  if (!Instance) Instance = this;
  if (host.empty()) host = Links::PingHost();
}
