/*
 * Answers from the device's own network state whether there is a connection, and can measure a
 * host's response time for the log.
 */
#include "game/core/services/InternetChecker.h"

#include "engine/device/System.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/web/Web.h"
#include "game/core/globals/Links.h"

REGISTER(InternetChecker);

void InternetChecker::Describe(Description<InternetChecker>& type) {
  type.Field("TestNotOff", &InternetChecker::TestNotOff)
      .Field("host", &InternetChecker::host)
      .Field("slowPingThreshold", &InternetChecker::slowPingThreshold);
}

bool InternetChecker::IsConnectedtoInternet() {
  // Without an instance, even the development build asks the device. With one, the real network
  // state is ignored.
  return System::IsDevelopmentBuild() && Instance ? !Instance->TestNotOff : !IsInternetOff();
}

bool InternetChecker::IsInternetOff() { return !Device::Current().IsOnline(); }

void InternetChecker::OnCreated() {
  if (!Instance) Instance = this;
  if (host.empty()) host = Links::PingHost();
}

// The engine can't send a ping. The smallest possible web request is used instead, and any answer from the host counts.
Routine InternetChecker::CheckPing(Callback<bool>) {
  const double start = Clock::SinceStart();
  const Request ping = Web::Head(Concat("https://", host, "/"));
  co_await ping;
  // Only a failed connection counts as no answer; an error page from the host still gives a time.
  if (ping.Result() == WebResult::Connection) {
    Log::Info("Ping failed. No internet or very high latency.");
    co_return;
  }
  const int milliseconds = int(TimeSpan::FromSeconds(Clock::SinceStart() - start).TotalMilliseconds());
  Log::Info("Ping time: ", milliseconds, " ms");
  // The limit itself is still fast: with the default of 200, 200 ms is fast and 201 ms is slow.
  Log::Info(milliseconds > slowPingThreshold ? "Internet is slow." : "Internet is fast.");
}
