#pragma once

#include <memory>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Template;
class Text;

// A coin counter for a window that pays coins. Its object is inactive until Receive shows it, lets some coins fly to it
// and counts them up. The coins must be in the wallet already.
class CoinPurse final : public Component {
 public:
  static void Describe(Description<CoinPurse>& type);

  void Receive(int coins, Vec3 from);
  GameObject& Icon() const { return *icon; }

 private:
  Routine Fly(int coins, Vec3 from);
  void Land(GameObject& flown, int balance);

  Ref<GameObject> icon;
  Ref<Text> amount;
  std::shared_ptr<const Template> coin;
};
