#pragma once

#include <string>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

class Text;

// Shows a text such as "Solved by 87.50% of players". The number is calculated from the level. It isn't measured.
class UsersWonPercentage final : public Component {
 public:
  static void Describe(Description<UsersWonPercentage>& type);
  static std::string PercentageDisplay(float amount);

  void OnStart() override { CheckUsersPercentage(); }

  void CheckUsersPercentage();
  float GetFakePercentage(int levelNumber) const;
  // Returns how many per cent of the loaded players are below the level `reachlevel`. Calculates and stores that once;
  // later calls return the stored value.
  float GetPercentage(int reachlevel);
  // Makes `curveForValue` run from `minLevel` to `maxLevel`.
  void UpdateGraph();
  // Shows the tag with the text and lets it swing without end.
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
