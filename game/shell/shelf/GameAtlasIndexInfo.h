/*
 * Plain data with no logic of its own. Describe ties each member to a field name, so the strings
 * there must stay the same as the names in stored indexes, even if a member is renamed.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Description.h"

// Describes one sprite atlas in the index of a content bundle.
struct GameAtlasIndexInfo {
  static void Describe(Description<GameAtlasIndexInfo>& type) {
    type.Field("AtlasName", &GameAtlasIndexInfo::AtlasName)
        .Field("AtlasHash", &GameAtlasIndexInfo::AtlasHash)
        .Field("AtlasGroup", &GameAtlasIndexInfo::AtlasGroup)
        .Field("BundleName", &GameAtlasIndexInfo::BundleName)
        .Field("SpriteList", &GameAtlasIndexInfo::SpriteList);
  }

  std::string AtlasName;
  std::string AtlasHash;
  std::string AtlasGroup;
  std::string BundleName;
  std::vector<std::string> SpriteList;
};
