#pragma once

#include <string>

#include "engine/objects/Enum.h"

NAMED_ENUM(OrderTypeEnum, ASC = 0, DESC = 1);

// The field by which a list is sorted, and whether it goes up or down.
struct KovrinOrderMethod {
  std::string fieldName = "name";
  OrderTypeEnum orderType = OrderTypeEnum::ASC;
};
