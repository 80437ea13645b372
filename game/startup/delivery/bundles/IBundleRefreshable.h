#pragma once

// For classes that keep something from an area's bundle. When the area's content has changed, the function must load it
// again. Register with CacheAssetBundlesController::AddInterfaceToList.
class IBundleRefreshable {
 public:
  virtual ~IBundleRefreshable() = default;
  virtual void RefreshAndReloadAssetBundleDatas() = 0;
};
