#pragma once

#include <string>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

class Text;

// "Solved by 87.50% of players." The number follows from the level; it is not measured.
class UsersWonPercentage final : public Component {
 public:
  static void Describe(Description<UsersWonPercentage>& type);
  static std::string PercentageDisplay(float amount);

  void OnStart() override { CheckUsersPercentage(); }

  void CheckUsersPercentage();
  float GetFakePercentage(int levelNumber) const;
  // The share of the loaded players who stand below that level; worked out once, then read from the store.
  float GetPercentage(int reachlevel);
  // Makes the curve run from the first level to the last.
  void UpdateGraph();
  // Shows the tag and lets it sway for ever.
  void RotateTag();

 private:
  Curve curveForValue;
  bool IsChecked = false;
  Ref<Text> PercentageText;
  Ref<GameObject> TagParent;
  int maxLevel = 7550;
  int minLevel = 1;
  float maxPercentage = 30;
  float minPercentage = 99.99f;
};
