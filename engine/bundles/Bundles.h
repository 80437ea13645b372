#pragma once

#include "engine/bundles/Bundle.h"
#include "engine/time/Promise.h"

// Content that is downloaded and cached in the data folder. A bundle's name is the last part of its address, in lower
// case. Wherever a function takes a name, you can also pass the address.
// The cache holds one version of each bundle. An archive is checked after the download, when it is first opened in a
// run of the game, and when one of its files cannot be read.
namespace Bundles {

// Opens a bundle from the cache, or downloads it. Rejected with a sentence if neither works. `progress` is called with
// values from 0 to 1.
// If the bundle is open already, the same handle is returned. Its content is replaced if you ask for another version,
// or after Outdate or Clear. If that download fails, the old content stays.
Promise<Ref<Bundle>> Open(std::string_view address, int version, Callback<float> progress = {});
// If the last Open has failed because the disk was too full: how many bytes the bundle needs. Otherwise 0.
int64_t DiskBytesNeeded(std::string_view name);
// Opens a bundle from the cache before it returns. A worker checks the archive afterwards. Returns null if the bundle
// is not in the cache or cannot be read.
Ref<Bundle> OpenCached(std::string_view name, int version);
// Opens an archive from the disk. The path is absolute, or relative to the data folder. Returns null if the archive is
// no bundle.
Ref<Bundle> OpenFile(const std::filesystem::path& file);
// Returns null if the bundle is not open.
Ref<Bundle> Find(std::string_view name);
void Close(std::string_view name);

bool IsCached(std::string_view name, int version);
// Makes the next Open download the bundle again. Until then, the cached one can still be used.
void Outdate(std::string_view name);
bool IsOutdated(std::string_view name);
// Raised with the bundle's name when its cached archive is damaged. The bundle is already marked as outdated then.
extern Event<const std::string&> OnDamaged;
// These two delete bundles from the cache. An open bundle goes on working until it is closed.
void Clear(std::string_view name);
void ClearAll();

}  // namespace Bundles
