/*
 * Gets a bundle's archive onto the disk. Fetch tries the cached file first, then asks the server
 * for the sum, and Download gets, checks and stores the bytes. The checksums are computed on a
 * worker while the routine waits for a promise. Both routines end by resolving the answer with the
 * sum or by rejecting it through Fail. Writing the entry for a new archive is left to the caller.
 */
#include "engine/bundles/BundleFetch.h"

#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"
#include "engine/web/Address.h"
#include "engine/web/Web.h"

namespace {

// 536870912 bytes. The shift is done in int, where 2048 << 20 would no longer fit.
constexpr int64_t kLargestArchive = 512 << 20;
constexpr int64_t kLargestSum = 64 << 10;
// The timeout of a download. Long, because the network may be slow. A download that gets no data at all ends much
// sooner.
constexpr float kDownloadSeconds = 1800;

Promise<bool> OnWorker(std::function<bool()> test) {
  const Promise<bool> promise;
  // Shared by both functions below: the first writes the result, the second passes it to the
  // promise.
  const auto holds = std::make_shared<bool>(false);
  Workers::Run([holds, test = std::move(test)] { *holds = test(); }, [promise, holds] { promise.Resolve(*holds); });
  return promise;
}

Promise<bool> IsWhole(const BundleSum& sum, std::string bytes) {
  return OnWorker([sum, bytes = std::move(bytes)] { return sum.Fits(bytes); });
}

Promise<bool> IsWholeFile(const BundleSum& sum, const std::string& path) {
  return OnWorker([sum, file = UserFiles::PathOf(path)] { return sum.FitsFile(file); });
}

Promise<bool> Store(const std::string& path, std::string bytes) {
  const Promise<bool> promise;
  UserFiles::WriteLater(path, std::move(bytes), [promise](bool written) { promise.Resolve(written); });
  return promise;
}

// Puts the ending before the query: "spring?v=2" becomes "spring.sum?v=2".
std::string SumAddress(std::string address) { return address.insert(Address::WithoutQuery(address).size(), ".sum"); }

}  // namespace

BundleFetch::BundleFetch(std::string address, std::string name, int version)
    : address(std::move(address)), name(std::move(name)), version(version) {}

Promise<BundleSum> BundleFetch::Start() {
  RunFor(this, Fetch());
  return answer;
}

Routine BundleFetch::Fetch() {
  const std::optional<BundleSum> cached = BundleCache::Find(name, version);
  if (cached && !BundleCache::IsOutdated(name)) {
    const Promise<bool> checking = IsWholeFile(*cached, BundleCache::ArchiveOf(name, *cached));
    if (co_await checking == true) co_return answer.Resolve(*cached);
    // A damaged file may still have the right length, so Find would go on accepting it. The mark
    // makes later fetches skip it until a new entry is written.
    BundleCache::Outdate(name);
  }
  const Request request = Web::Get(SumAddress(address), {.limit = kLargestSum});
  co_await request;
  if (!request.Succeeded()) co_return Fail(request.Error());
  const std::optional<BundleSum> sum = BundleSum::Parse(request.Text());
  if (!sum || sum->length > kLargestArchive) co_return Fail("Its sum cannot be read");
  if (!HasRoomFor(*sum)) co_return Fail("There is no room on the disk");
  Routine download = Download(*sum);
  co_await download;
}

Routine BundleFetch::Download(BundleSum sum) {
  // An archive of 1000 bytes gets a limit of 65536. Fits still refuses an answer that is longer
  // than the sum says.
  const Request request = Web::Get(address, {.timeout = kDownloadSeconds, .limit = std::max(sum.length, kLargestSum)});
  while (!request.IsDone()) {
    // The final 1 is raised by Finish in Bundles, when the bundle is open.
    if (request.Received() < sum.length) OnProgress.Raise(float(request.Received()) / float(sum.length));
    co_await NextFrame();
  }
  if (!request.Succeeded()) co_return Fail(request.Error());

  const Promise<bool> checking = IsWhole(sum, request.Bytes());
  if (co_await checking != true) co_return Fail("The download is damaged");
  const Promise<bool> storing = Store(BundleCache::ArchiveOf(name, sum), request.Bytes());
  if (co_await storing != true) {
    // Called only to set diskBytesNeeded, in case the disk has filled up since the check in Fetch.
    HasRoomFor(sum);
    co_return Fail("It cannot be written to the disk");
  }
  answer.Resolve(sum);
}

bool BundleFetch::HasRoomFor(const BundleSum& sum) {
  if (sum.length <= UserFiles::FreeSpace()) return true;
  diskBytesNeeded = sum.length;
  return false;
}

void BundleFetch::Fail(std::string_view why) const { answer.Reject(std::string(why)); }
