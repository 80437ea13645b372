#pragma once

#include <string>

#include "engine/objects/Description.h"

// Names a sprite and the atlas that contains it.
struct SpritePath_XML {
  static void Describe(Description<SpritePath_XML>& type) {
    type.Field("AtlasName", &SpritePath_XML::AtlasName).Field("SpriteName", &SpritePath_XML::SpriteName);
  }

  bool operator==(const SpritePath_XML&) const = default;

  std::string AtlasName;
  std::string SpriteName;
};
