#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

struct RemoteValue;

NAMED_ENUM(RemoteConfigType, Live, Test, Ios_Live, Ios_Test);

// A value that can be changed without a new release of the game. The keys and defaults are in
// content/templates/RemoteConfig.json.
class BaseConfig : public Component {
 public:
  static void Describe(Description<BaseConfig>& type);

  // Applies the value. Ignores a text that it can't convert. May be called again with the same value.
  virtual void SetData(const RemoteValue& value) = 0;
  std::string GetConfigId(RemoteConfigType remoteConfigType) const;

  std::string androidCongfigId;
  std::string IOSCongfigId;
  std::string defaultJson;
};
