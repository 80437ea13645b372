/*
 * Checks a service until it is ready or destroyed; testing the reference first keeps IsReady()
 * from being called on a destroyed service.
 */
#include "game/core/services/I_Service.h"

#include "engine/time/Routine.h"

namespace {

Routine WaitUntilReady(Ref<I_Service> service, Callback<> callback) {
  co_await Until([&] { return !service || service->IsReady(); });
  if (service) callback();
}

}  // namespace

Routine I_Service::WaitForActivation(Callback<> callback) { return WaitUntilReady(this, std::move(callback)); }
