#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

struct RemoteValue;

NAMED_ENUM(RemoteConfigType, Live, Test, Ios_Live, Ios_Test);

// One value that can be changed without a release. Keys and defaults stand in content/templates/RemoteConfig.json.
class BaseConfig : public Component {
 public:
  static void Describe(Description<BaseConfig>& type);

  // May be called again with the same value. What does not convert changes nothing.
  virtual void SetData(const RemoteValue& value) = 0;
  std::string GetConfigId(RemoteConfigType remoteConfigType) const;

  std::string androidCongfigId;
  std::string IOSCongfigId;
  std::string defaultJson;
};
