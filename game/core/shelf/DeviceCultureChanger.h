#pragma once

#include <string>

#include "engine/objects/Component.h"

// Names a culture for tools. Texts follow the device's region all the same.
class DeviceCultureChanger final : public Component {
 public:
  static void Describe(Description<DeviceCultureChanger>& type);

  std::string cultureName;
};
