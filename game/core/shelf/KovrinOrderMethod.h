#pragma once

#include <string>

#include "engine/objects/Enum.h"

NAMED_ENUM(OrderTypeEnum, ASC = 0, DESC = 1);

// How a list is to be sorted.
struct KovrinOrderMethod {
  std::string fieldName = "name";
  OrderTypeEnum orderType = OrderTypeEnum::ASC;
};
