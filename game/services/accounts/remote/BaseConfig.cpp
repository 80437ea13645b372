/*
 * Holds the ids and the default that remote values have in common, and picks the key for a
 * platform and environment.
 */
#include "game/services/accounts/remote/BaseConfig.h"

#include "engine/objects/Description.h"

void BaseConfig::Describe(Description<BaseConfig>& type) {
  type.Field("androidCongfigId", &BaseConfig::androidCongfigId)
      .Field("IOSCongfigId", &BaseConfig::IOSCongfigId)
      .Field("defaultJson", &BaseConfig::defaultJson);
}

// Ios_Test gives IOSCongfigId plus "_test", while Live gives androidCongfigId unchanged.
std::string BaseConfig::GetConfigId(RemoteConfigType remoteConfigType) const {
  const bool ios = remoteConfigType == RemoteConfigType::Ios_Live || remoteConfigType == RemoteConfigType::Ios_Test;
  const bool test = remoteConfigType == RemoteConfigType::Test || remoteConfigType == RemoteConfigType::Ios_Test;
  return (ios ? IOSCongfigId : androidCongfigId) + (test ? "_test" : "");
}
