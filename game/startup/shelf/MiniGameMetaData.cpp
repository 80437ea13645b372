/*
 * Keeps two lists of mini games and answers lookups by id across them. The first list is described
 * as a field; the second is filled at run time by AddServerMiniGameMetaDataInfo and emptied by
 * ResetData. Lookups go through FindIn, a linear search, and the existence checks turn its pointer
 * into a bool.
 */
#include "game/startup/shelf/MiniGameMetaData.h"

#include <algorithm>

#include "engine/objects/Log.h"

namespace {

const MiniGameMetaDataInfo* FindIn(const std::vector<MiniGameMetaDataInfo>& infos, int id) {
  const auto found = std::ranges::find(infos, id, &MiniGameMetaDataInfo::MiniGameID);
  // The pointer leads into the vector itself, so it dangles once that list grows or is cleared.
  // Don't keep it across AddServerMiniGameMetaDataInfo or ResetData.
  return found == infos.end() ? nullptr : &*found;
}

}  // namespace

void MiniGameMetaDataInfo::Describe(Description<MiniGameMetaDataInfo>& type) {
  type.Field("miniGameData", &MiniGameMetaDataInfo::miniGameData)
      .Field("MiniGameID", &MiniGameMetaDataInfo::MiniGameID);
}

void MiniGameMetaData::Describe(Description<MiniGameMetaData>& type) {
  type.Field("MiniGameMetaDataInfos", &MiniGameMetaData::MiniGameMetaDataInfos);
}

void MiniGameMetaData::AddServerMiniGameMetaDataInfo(const MiniGameMetaData& other) {
  for (const MiniGameMetaDataInfo& info : other.MiniGameMetaDataInfos) {
    // The check also sees what this loop has just added: if `other` lists id 5 twice, the first
    // entry is kept.
    if (!IsMiniGameExist(info.MiniGameID)) ServerMiniGameMetaDataInfos.push_back(info);
  }
  Log::Error("Loaded from Asset Bundle : ", ServerMiniGameMetaDataInfos.size());
}

bool MiniGameMetaData::IsMiniGameExistInLocalResources(int id) const { return FindIn(MiniGameMetaDataInfos, id); }

const MiniGameMetaDataInfo* MiniGameMetaData::GetMiniGameMetaDataInfo(int id) const {
  const MiniGameMetaDataInfo* const authored = FindIn(MiniGameMetaDataInfos, id);
  return authored ? authored : FindIn(ServerMiniGameMetaDataInfos, id);
}

std::vector<MiniGameMetaDataInfo> MiniGameMetaData::GetMiniGameMetaDatas() const {
  Log::Error(MiniGameMetaDataInfos.size());
  Log::Error(ServerMiniGameMetaDataInfos.size());
  std::vector<MiniGameMetaDataInfo> all = MiniGameMetaDataInfos;
  all.insert(all.end(), ServerMiniGameMetaDataInfos.begin(), ServerMiniGameMetaDataInfos.end());
  return all;
}
