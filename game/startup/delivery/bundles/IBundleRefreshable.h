#pragma once

// Holds something of an area's bundle, and takes it anew when the area content has changed.
class IBundleRefreshable {
 public:
  virtual ~IBundleRefreshable() = default;
  virtual void RefreshAndReloadAssetBundleDatas() = 0;
};
