#pragma once

#include "engine/objects/Enum.h"

// The kinds of bundles that can be downloaded. VersionHelperString is unused.
NAMED_ENUM(DownloadStringType, Area_OR_EpisodeID, VersionHelperString, MansionLevelsString, StoryVideoID);

// An area has these two bundles. They are downloaded in this order.
inline constexpr DownloadStringType kBundlesOfAnArea[] = {DownloadStringType::StoryVideoID,
                                                          DownloadStringType::Area_OR_EpisodeID};

NAMED_ENUM(ResultData, Success, Failed);
