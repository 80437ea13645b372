#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"

class Toggle;
enum class Match3BoosterType;

// A switch for one kind of booster. If it is off, the booster is disabled.
class Match3DisabledBoosterToggle final : public Component {
 public:
  static void Describe(Description<Match3DisabledBoosterToggle>& type);

  void SetValue(bool value);
  bool GetValue() const;
  Match3BoosterType GetBoosterType() const { return BoosterType; }

  void OnCreated() override;

  Ref<::Toggle> Toggle;
  Match3BoosterType BoosterType{};
};

// The switches for all boosters. SetValues and GetValues take and return the boosters that are disabled in a level.
class Match3DisabledBoosterArea final : public Component {
 public:
  static void Describe(Description<Match3DisabledBoosterArea>& type);

  void SetValues(const std::vector<Match3BoosterType>& values);
  std::vector<Match3BoosterType> GetValues() const;

  void OnStart() override;

  std::vector<Ref<Match3DisabledBoosterToggle>> Toggles;

 private:
  OrderedMap<Match3BoosterType, Ref<Match3DisabledBoosterToggle>> _valueDictionary;
};

class DebugBlockIndex final : public Component {
 public:
  void SetBlockIndex(int index) { indexInString = std::to_string(index); }

  std::string indexInString = "Not Set";
};
