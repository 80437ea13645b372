#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

class Template;

// Removes the placeholders of a downloadable area once the area is on the device.
class AreaBlackImageUnlocker final : public Component, public IBundleRefreshable {
 public:
  static void Describe(Description<AreaBlackImageUnlocker>& type);

  void RefreshAndReloadAssetBundleDatas() override;
  void OnStart() override { RefreshAndReloadAssetBundleDatas(); }

  std::vector<Ref<GameObject>> ObjectsToRemoveAfterAreaDownload;
  int areaID = 0;
};

// Hides `offObject` when GameDelegates::onSkinIdIncrease reports a value for `DataKeyName` that is at most
// `RequireValue`.
class AreaImageOnOffBySkinindex final : public Component {
 public:
  static void Describe(Description<AreaImageOnOffBySkinindex>& type);

  void CheckCharaterHideOrShow(const std::string& SkinId, int SkinIdValue);
  void OnStart() override;

  std::string DataKeyName;
  int RequireValue = 0;
  Ref<GameObject> offObject;
};

struct SuspenseIdAndData {
  static void Describe(Description<SuspenseIdAndData>& type);

  float ID = 0;
  std::shared_ptr<const ::Template> Template;
};

struct AreaSuspenseIdDataContainer {
  static void Describe(Description<AreaSuspenseIdDataContainer>& type);

  std::vector<SuspenseIdAndData> suspenseIds;
};
