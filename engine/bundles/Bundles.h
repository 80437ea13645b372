#pragma once

#include "engine/bundles/Bundle.h"
#include "engine/time/Promise.h"

// Content that is downloaded and kept in the data folder. A bundle's name is the last part of its address, in any
// letter case; wherever a name is asked for, the address will do. The cache holds one version of each. An archive is
// checked when it comes, when it is first opened in a run, and when something in it cannot be read.
namespace Bundles {

// From the cache, else from the network; rejected with one sentence when neither has a whole archive.
// `progress` rises from 0 to 1. A bundle that is open already is the same handle: as it is for the same version, and
// with the new content for another version, or after Outdate or Clear. When that download fails, the old one stays.
Promise<Ref<Bundle>> Open(std::string_view address, int version, Callback<float> progress = {});
// The room in bytes that the last Open of this bundle lacked; 0 when that was not why it failed.
int64_t DiskBytesNeeded(std::string_view name);
// Inside the call, so a worker checks it afterwards. None when it is not in the cache or cannot be read.
Ref<Bundle> OpenCached(std::string_view name, int version);
// An archive that is on the disk already, by a path in the data folder or an absolute one. None when it is no bundle.
Ref<Bundle> OpenFile(const std::filesystem::path& file);
// None unless it is open.
Ref<Bundle> Find(std::string_view name);
void Close(std::string_view name);

bool IsCached(std::string_view name, int version);
// The next Open downloads it anew. Until that has come, what is in the cache serves.
void Outdate(std::string_view name);
bool IsOutdated(std::string_view name);
// The cached archive of this name is damaged, and has been outdated.
extern Event<const std::string&> OnDamaged;
// An open bundle goes on working until it is closed.
void Clear(std::string_view name);
void ClearAll();

}  // namespace Bundles
