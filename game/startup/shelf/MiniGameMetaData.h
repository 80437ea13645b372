#pragma once

#include <vector>

#include "engine/objects/Description.h"
#include "game/shell/shelf/MiniGameTemplateData.h"

struct MiniGameMetaDataInfo {
  static void Describe(Description<MiniGameMetaDataInfo>& type);

  MiniGameTemplateData miniGameData;
  int MiniGameID = 0;
};

// Finds mini games by their ids. Those that come with the game are searched first, then those from bundles.
class MiniGameMetaData {
 public:
  static void Describe(Description<MiniGameMetaData>& type);

  // Adds the mini games of `other` whose ids are new. Ignores those that `other` has from bundles.
  void AddServerMiniGameMetaDataInfo(const MiniGameMetaData& other);
  bool IsMiniGameExist(int id) const { return GetMiniGameMetaDataInfo(id); }
  bool IsMiniGameExistInLocalResources(int id) const;
  const MiniGameMetaDataInfo* GetMiniGameMetaDataInfo(int id) const;
  std::vector<MiniGameMetaDataInfo> GetMiniGameMetaDatas() const;
  void ResetData() { ServerMiniGameMetaDataInfos.clear(); }

  std::vector<MiniGameMetaDataInfo> MiniGameMetaDataInfos;
  std::vector<MiniGameMetaDataInfo> ServerMiniGameMetaDataInfos;
};
