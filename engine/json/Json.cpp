/*
 * Reads a node into the value that a type describes, and makes the first problem available through
 * Error().
 */
#include "engine/json/Json.h"

bool Json::ReadValue(void* value, const ValueType& type, const Node& node) {
  Reading reading(Reading::Tolerant);
  if (node.IsNull()) reading.Complain(node, "there is no value");
  type.Read(value, node, reading);
  SetError(reading.Problems().empty() ? std::string() : reading.Problems().front());
  return reading.Problems().empty();
}
