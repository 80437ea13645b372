/*
 * Takes a service from its start to InitializeManager(), which runs as a separate routine that
 * StartRoutine() doesn't await.
 */
#include "game/core/services/InjectedBaseService.h"

void GatedService::OnStart() { Run(StartRoutine()); }

Routine GatedService::StartRoutine() {
  co_await NextFrame();
  co_await InitializeWhenAllowed();
}

Routine GatedService::InitializeWhenAllowed() {
  co_await Until([&] { return CanInitialize(); });
  Run(InitializeManager());
}
