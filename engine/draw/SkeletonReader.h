#pragma once

#include "engine/draw/Skeleton.h"

// Reads a skeleton's file. Faulty parts are reported through `reading` and left out, so the result is always safe to
// play. It has at least one bone and the default skin. `pictures` is the folder of the skeleton's sprites, unless the
// file names another one.
Skeleton ReadSkeleton(const Json::Node& node, std::string pictures, Reading& reading);
