/*
 * Opens, finds and closes bundles by name, with its state kept per app. Open starts a BundleFetch
 * through Begin, whose promise leads to Finish or to Fail. Finish mounts the archive, writes its
 * entry if needed and keeps the bundle open. OpenCached and OpenFile need no download and go
 * straight to Mount and KeepOpen. The public functions bring names into one form with NameOf,
 * because the maps and the cache folders are keyed by it.
 */
#include "engine/bundles/Bundles.h"

#include <map>
#include <set>

#include "engine/bundles/BundleFetch.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"
#include "engine/web/Address.h"

namespace {

using BundlePromise = Promise<Ref<Bundle>>;

// A fetch that is still running. All callers who ask for the same name and version in the meantime
// share its promise.
struct Opening {
  int version = 0;
  std::shared_ptr<BundleFetch> fetch;
  BundlePromise promise;
};

struct State : Tracked {
  State() { ContentFiles::OnUnreadable.Add(this, &State::CheckAgain); }
  void CheckAgain(const std::string& file);

  // Owns the bundles, so erasing an entry destroys its Bundle.
  std::map<std::string, std::unique_ptr<Bundle>> open;
  // By name: the archives of open bundles, and of closed ones whose templates are still held.
  std::map<std::string, std::weak_ptr<BundleArchive>> archives;
  std::map<std::string, Opening> opening;
  // Written by Fail and erased by the next Begin. It is 0 if the opening failed for another reason
  // than a full disk.
  std::map<std::string, int64_t> diskBytesNeeded;
  // The digests of the archives that have been checked in this run.
  std::set<std::string> checked;
};

PerApp<State> state;

// Returns a bundle's name, from an address or a name. Returns "" if it cannot be the name of a folder.
std::string NameOf(std::string_view address) {
  const std::string_view path = Address::WithoutQuery(address);
  // "packs/Spring?v=3" gives "spring". Without a slash, rfind returns npos, and npos + 1 is 0, so
  // a plain name is kept whole.
  const std::string name = Strings::Lower(path.substr(path.rfind('/') + 1));
  return StaysInFolder(name) && name != "." ? name : std::string();
}

// Mounts the archive and returns its bundle.json. If the archive is no bundle, mounts nothing and returns a null node.
Json::Node Mount(const std::filesystem::path& archive) {
  if (!ContentFiles::Mount(archive)) return {};
  Json::Node manifest = Json::Parse(ContentFiles::ReadIn(archive, "bundle.json").value_or(""));
  // A missing bundle.json gives no usable name either, so such an archive is unmounted again.
  if (!NameOf(manifest["name"].Text()).empty()) return manifest;
  ContentFiles::Unmount(archive);
  return {};
}

Ref<Bundle> KeepOpen(const std::string& name, const std::filesystem::path& archive, int version) {
  std::unique_ptr<Bundle>& bundle = state->open[name];
  if (!bundle) {
    // Templates of a closed bundle may still hold its archive. The new bundle then takes over the
    // same object, so SwitchTo moves those templates to the new files too.
    std::shared_ptr<BundleArchive> files = state->archives[name].lock();
    if (!files) state->archives[name] = files = std::make_shared<BundleArchive>();
    bundle = std::make_unique<Bundle>(name, std::move(files));
  }
  // A bundle that is already open is switched in place, so each Ref to it stays valid.
  bundle->SwitchTo(archive, version);
  return bundle.get();
}

void Sweep(const std::string& name) {
  // During an opening, the new archive may be on the disk before entry.json names it, and would be
  // deleted here.
  if (!state->opening.contains(name)) BundleCache::Sweep(name);
}

void NoteDamage(const std::string& name) {
  BundleCache::Outdate(name);
  Bundles::OnDamaged.Raise(name);
}

void CheckOnce(const std::string& name) {
  const std::optional<BundleSum> sum = BundleCache::EntrySum(name);
  // The digest is noted before the check has ended, so a second call in the meantime doesn't read
  // the whole archive again.
  if (!sum || !state->checked.insert(sum->digest).second) return;
  const auto isWhole = std::make_shared<bool>(false);
  const auto judge = [=] {
    // A new archive may have replaced this one in the meantime.
    const std::optional<BundleSum> now = BundleCache::EntrySum(name);
    if (!*isWhole && now && now->digest == sum->digest) NoteDamage(name);
  };
  Workers::Run([=, file = UserFiles::PathOf(BundleCache::ArchiveOf(name, *sum))] { *isWhole = sum->FitsFile(file); },
               judge);
}

void State::CheckAgain(const std::string& file) {
  for (const auto& [name, archive] : archives) {
    const std::shared_ptr<BundleArchive> held = archive.lock();
    if (!held || std::ranges::count(ContentFiles::ListIn(held->Path()), file) == 0) continue;
    // Forgets the earlier check, because otherwise CheckOnce would return at once for a digest it
    // has seen in this run.
    if (const std::optional<BundleSum> sum = BundleCache::EntrySum(name)) checked.erase(sum->digest);
    CheckOnce(name);
  }
}

Opening TakeOpening(const std::string& name) {
  // There must be an opening under this name, because an empty node has no mapped value. It leaves
  // the map before its promise ends, so a callback that calls Open again begins a new fetch.
  Opening opening = std::move(state->opening.extract(name).mapped());
  // Keep the fetch until the next frame. It has called this function, and is still running.
  Workers::RunLater([fetch = opening.fetch] {});
  return opening;
}

void Fail(const std::string& name, const std::string& why) {
  const Opening opening = TakeOpening(name);
  state->diskBytesNeeded[name] = opening.fetch->diskBytesNeeded;
  // Must come after TakeOpening, because Sweep skips a name that is being opened.
  Sweep(name);
  opening.promise.Reject(Concat("The bundle ", name, " could not be opened. ", why, "."));
}

bool IsCurrent(const std::string& name, int version) {
  return BundleCache::Find(name, version) && !BundleCache::IsOutdated(name);
}

void Finish(const std::string& name, const BundleSum& sum) {
  const std::filesystem::path archive = UserFiles::PathOf(BundleCache::ArchiveOf(name, sum));
  // Mounts before the entry is written, so an archive that is no bundle never gets one, and the
  // Sweep in Fail can delete it.
  if (Mount(archive).IsNull()) return Fail(name, "The archive is no bundle");
  const Opening opening = TakeOpening(name);
  // If the fetch used the cached archive, the entry is right already. Otherwise this makes the new
  // archive count and removes the outdated mark.
  if (!IsCurrent(name, opening.version)) BundleCache::WriteEntry(name, opening.version, sum);
  state->checked.insert(sum.digest);
  const Ref<Bundle> bundle = KeepOpen(name, archive, opening.version);
  // By now the entry names the new archive and KeepOpen has unmounted the old one, so the old file
  // can go unless something else still uses it.
  Sweep(name);
  opening.fetch->OnProgress.Raise(1);
  opening.promise.Resolve(bundle);
}

void Begin(std::string_view address, const std::string& name, int version) {
  const auto fetch = std::make_shared<BundleFetch>(std::string(address), name, version);
  state->diskBytesNeeded.erase(name);
  // Entered before Start, because Finish and Fail both take the opening from this map.
  state->opening[name] = {version, fetch};
  fetch->Start()
      .Then(&*state, [name](const BundleSum& sum) { Finish(name, sum); })
      .Catch(&*state, [name](const std::string& why) { Fail(name, why); });
}

// Opens the bundle after another version of it, which is being opened now. Only one version can be opened at a time.
BundlePromise OpenAfter(const Opening& other, std::string address, int version, Callback<float> progress) {
  const BundlePromise promise;
  // If version 3 is asked for while 2 is being opened, 3 begins when 2 has ended, whether that
  // succeeded or failed. Open looks at everything afresh then, and may have to wait again.
  other.promise.Finally(&*state, [=] { promise.Follow(Bundles::Open(address, version, progress)); });
  return promise;
}

}  // namespace

Event<const std::string&> Bundles::OnDamaged;

int64_t Bundles::DiskBytesNeeded(std::string_view name) {
  const auto found = state->diskBytesNeeded.find(NameOf(name));
  return found == state->diskBytesNeeded.end() ? 0 : found->second;
}

BundlePromise Bundles::Open(std::string_view address, int version, Callback<float> progress) {
  const std::string name = NameOf(address);
  if (name.empty()) return BundlePromise::Failed(Concat("\"", address, "\" names no bundle."));
  // An open bundle is returned at once only if its cache entry still has this version and no
  // outdated mark. Otherwise it is fetched again, and the open one stays usable meanwhile.
  if (const Ref<Bundle> bundle = Find(name); bundle && bundle->Version() == version && IsCurrent(name, version)) {
    progress(1);
    return BundlePromise::Done(bundle);
  }
  if (!state->opening.contains(name)) Begin(address, name, version);
  const Opening& opening = state->opening.at(name);
  // Only an opening that was there before this call can have another version, since Begin enters
  // the one asked for.
  if (opening.version != version) return OpenAfter(opening, std::string(address), version, progress);
  opening.fetch->OnProgress.Add(Forever(), std::move(progress));
  return opening.promise;
}

// Doesn't ask whether the archive is outdated, so the old one can be used without a network.
Ref<Bundle> Bundles::OpenCached(std::string_view name, int version) {
  const std::string key = NameOf(name);
  const std::optional<BundleSum> sum = BundleCache::Find(key, version);
  if (!sum) return nullptr;
  const std::filesystem::path archive = UserFiles::PathOf(BundleCache::ArchiveOf(key, *sum));
  // Runs on a worker while the bundle is already in use. Damage is reported later, through
  // OnDamaged.
  CheckOnce(key);
  return Mount(archive).IsNull() ? nullptr : KeepOpen(key, archive, version);
}

Ref<Bundle> Bundles::OpenFile(const std::filesystem::path& file) {
  // A relative path is looked up among the user's files.
  const std::filesystem::path archive = file.is_absolute() ? file : UserFiles::PathOf(file.native());
  const Json::Node manifest = Mount(archive);
  if (manifest.IsNull()) return nullptr;
  // The name comes from the manifest, not from the file. If a bundle of that name is open, it is
  // switched to this archive.
  return KeepOpen(NameOf(manifest["name"].Text()), archive, manifest.Int("version", 0));
}

Ref<Bundle> Bundles::Find(std::string_view name) {
  const auto found = state->open.find(NameOf(name));
  return found == state->open.end() ? nullptr : found->second.get();
}

void Bundles::Close(std::string_view name) {
  const std::string key = NameOf(name);
  // Templates may still hold the archive after this. Sweep leaves files in use alone, and keeps
  // the archive that the entry names for the next opening.
  if (state->open.erase(key) > 0) Sweep(key);
}

bool Bundles::IsCached(std::string_view name, int version) {
  return BundleCache::Find(NameOf(name), version).has_value();
}

void Bundles::Outdate(std::string_view name) { BundleCache::Outdate(NameOf(name)); }

bool Bundles::IsOutdated(std::string_view name) { return BundleCache::IsOutdated(NameOf(name)); }

void Bundles::Clear(std::string_view name) {
  const std::string key = NameOf(name);
  // An empty name would make the cache work on the folder of all bundles instead of a single one.
  if (key.empty()) return;
  BundleCache::Forget(key);
  // With the entry gone, this deletes all of the bundle's files that aren't in use. While the
  // bundle is being opened, it deletes nothing.
  Sweep(key);
}

void Bundles::ClearAll() {
  for (const std::string& name : BundleCache::Names()) Clear(name);
}
