#pragma once

#include <string>

#include "engine/objects/Enum.h"

enum class OrderTypeEnum { ASC = 0, DESC = 1 };
ENUM_NAMES(OrderTypeEnum, ASC, DESC);

// How a list is to be sorted.
struct KovrinOrderMethod {
  std::string fieldName = "name";
  OrderTypeEnum orderType = OrderTypeEnum::ASC;
};
