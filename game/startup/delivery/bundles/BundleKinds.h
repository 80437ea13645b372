#pragma once

#include "engine/objects/Enum.h"

// The kind of a content bundle. VersionHelperString names none.
NAMED_ENUM(DownloadStringType, Area_OR_EpisodeID, VersionHelperString, MansionLevelsString, StoryVideoID);

// In the order in which they are downloaded.
inline constexpr DownloadStringType kBundlesOfAnArea[] = {DownloadStringType::StoryVideoID,
                                                          DownloadStringType::Area_OR_EpisodeID};

NAMED_ENUM(ResultData, Success, Failed);
