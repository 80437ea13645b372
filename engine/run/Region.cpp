/*
 * Yields the code given to Change, or the current device's region while that code is empty.
 */
#include "engine/run/Region.h"

#include "engine/objects/PerApp.h"
#include "engine/run/Device.h"

namespace {

PerApp<std::string> region;

}  // namespace

const std::string& Region::Current() { return region->empty() ? Device::Current().region : *region; }

void Region::Change(std::string code) { *region = std::move(code); }
