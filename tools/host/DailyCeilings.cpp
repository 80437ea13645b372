#include "tools/host/DailyCeilings.h"

#include <algorithm>

#include "engine/cloud/SignedToken.h"
#include "tools/host/HttpServer.h"

namespace {

constexpr size_t kMegabyte = 1'000'000;
// How much a device may always store in a day. A first save has up to 200 KB, the whole cloud save of a long-time
// player 350 KB, and a day of play adds less than that.
constexpr size_t kOrdinaryDay = kMegabyte;

size_t CountOf(const StringMap<size_t>& counts, const std::string& whose) {
  const auto his = counts.find(whose);
  return his == counts.end() ? 0 : his->second;
}

}  // namespace

void DailyCeilings::KeepDay() {
  constexpr int64_t kSeconds = 24 * 3600;
  const int64_t today = SignedToken::RealNow() / kSeconds;
  if (std::exchange(day, today) == today) return;
  for (Counts* const counts : {&registrations, &storedFrom, &storedOn}) counts->clear();
}

int DailyCeilings::CountRegistration(const std::string& address) {
  constexpr int kSecondsToWait = 3600;
  const std::scoped_lock lock(mutex);
  KeepDay();
  if (limits.devices == 0 || HttpServer::IsOwnMachine(address)) return 0;
  size_t& count = registrations[address];
  if (count >= size_t(limits.devices)) return kSecondsToWait;
  ++count;
  return 0;
}

bool DailyCeilings::MayStore(const std::string& address, const std::string& device) {
  const std::scoped_lock lock(mutex);
  KeepDay();
  return limits.megabytes == 0 || HttpServer::IsOwnMachine(address) || CountOf(storedOn, device) < kOrdinaryDay ||
         CountOf(storedFrom, address) < limits.megabytes * kMegabyte;
}

void DailyCeilings::NoteStored(const std::string& address, const std::string& device, size_t bytes) {
  if (bytes == 0) return;
  const std::scoped_lock lock(mutex);
  size_t& his = storedOn[device];
  const size_t before = std::max(his, kOrdinaryDay);
  his += bytes;
  if (his > before) storedFrom[address] += his - before;
}
