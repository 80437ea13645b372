#pragma once

#include <string>

#include "engine/objects/Description.h"

// A sprite, named by its atlas and its name there.
struct SpritePath_XML {
  static void Describe(Description<SpritePath_XML>& type) {
    type.Field("AtlasName", &SpritePath_XML::AtlasName).Field("SpriteName", &SpritePath_XML::SpriteName);
  }

  bool operator==(const SpritePath_XML&) const = default;

  std::string AtlasName;
  std::string SpriteName;
};
