/*
 * Orders and hashes requirements by the three fields that operator== compares.
 */
#include "game/meta/quests/engine/RequirementBase.h"

#include "engine/objects/Description.h"
#include "game/meta/quests/engine/Comparison.h"

void RequirementBase::Describe(Description<RequirementBase>& type) {
  type.Field("Type", &RequirementBase::Type)
      .Field("SubType", &RequirementBase::SubType)
      .Field("Value", &RequirementBase::Value);
}

int RequirementBase::CompareTo(const RequirementBase* other) const {
  if (!other) return 1;
  return CompareKeys(std::tuple(Type, SubType, Value), std::tuple(other->Type, other->SubType, other->Value));
}

// Unsigned arithmetic lets large products wrap without undefined behaviour. Type 2, SubType 0 and
// Value 10 give 794, then 315218, then 315224.
int RequirementBase::GetHashCode() const {
  constexpr uint32_t kFactor = 397;
  return int((((uint32_t(Type) * kFactor) ^ uint32_t(SubType)) * kFactor) ^ uint32_t(Value));
}
