#pragma once

#include <string>

#include "engine/objects/Component.h"

// Stores the name of a culture for authoring tools. It changes nothing in the game: texts follow the device's region.
class DeviceCultureChanger final : public Component {
 public:
  static void Describe(Description<DeviceCultureChanger>& type);

  std::string cultureName;
};
