#pragma once

#include <string>

#include "engine/objects/Enum.h"

template <class T>
class Description;

NAMED_ENUM(RequirementTypeEnum, Invalid, Quest, Level, Star, Area, FontFamily, Episode, AlwaysFalse, AlwaysTrue);

// A condition that must be met before a quest can start. Example: the type Level with the value 10.
struct RequirementBase {
  static void Describe(Description<RequirementBase>& type);

  bool operator==(const RequirementBase&) const = default;
  bool Equals(const RequirementBase* other) const { return other && *this == *other; }
  bool IsSameType(const RequirementBase& other) const { return Type == other.Type && SubType == other.SubType; }
  int CompareTo(const RequirementBase* other) const;
  int GetHashCode() const;

  RequirementTypeEnum Type = RequirementTypeEnum::Invalid;
  int SubType = 0;
  int Value = 0;
};

class IRequirementHandler {
 public:
  virtual ~IRequirementHandler() = default;

  virtual bool IsReady() const = 0;
  // Returns true if `requirement` is null.
  virtual bool CheckRequirement(const RequirementBase* requirement) const = 0;
  virtual std::string ToString(const RequirementBase& requirement) const = 0;
};
