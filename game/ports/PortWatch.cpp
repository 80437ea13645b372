/*
 * Reports a fault for each call to an unprovided port while a watcher is registered.
 */
#include "game/ports/PortWatch.h"

#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"

namespace {

// Null before Initialize and after Dispose, which keeps ReportMissing silent.
Ref<PortWatch> watching;

}  // namespace

void PortWatch::ReportMissing(std::string_view port) {
  if (watching) Fault::Report(Concat(port, " was asked, but nobody provides it"));
}

void PortWatch::Initialize() { watching = this; }

void PortWatch::Dispose() { watching = nullptr; }
