#pragma once

#include "engine/draw/Skeleton.h"

// What is complained of is left out, so the result is always safe to play. It has at least one bone and the default
// skin. `pictures` is the folder of its sprites, unless the file names another.
Skeleton ReadSkeleton(const Json::Node& node, std::string pictures, Reading& reading);
