#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"

class Toggle;
enum class Match3BoosterType;

// Off means that its booster is disabled.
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

// Shows and reads a level's list of disabled boosters.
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
