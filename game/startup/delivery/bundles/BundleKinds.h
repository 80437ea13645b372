#pragma once

#include "engine/objects/Enum.h"

// The kind of a content bundle. VersionHelperString names none.
enum class DownloadStringType { Area_OR_EpisodeID, VersionHelperString, MansionLevelsString, StoryVideoID };
ENUM_NAMES(DownloadStringType, Area_OR_EpisodeID, VersionHelperString, MansionLevelsString, StoryVideoID);

// In the order in which they are downloaded.
inline constexpr DownloadStringType kBundlesOfAnArea[] = {DownloadStringType::StoryVideoID,
                                                          DownloadStringType::Area_OR_EpisodeID};

enum class ResultData { Success, Failed };
ENUM_NAMES(ResultData, Success, Failed);
