#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/core/items/ScoreTypeEnum.h"

class MyMatch3LevelResultTracker;
class Signals;
class Template;
class Text;

// What the last level has paid lands in the counters given here; they show the old balance until then. It only shows:
// the level's own window has paid it.
class EarningsLanding final : public Component {
 public:
  struct Counter {
    static void Describe(Description<Counter>& type);

    ScoreTypeEnum kind{};
    // The counter's picture, and its number.
    Ref<GameObject> place;
    Ref<Text> amount;
    std::string icon;
    std::string sound;
  };

  static void Describe(Description<EarningsLanding>& type);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  Routine Land();
  void Launch(const Counter& counter, int before, int earned);

  Ref<Signals> signals;
  Ref<MyMatch3LevelResultTracker> results;
  // With a MovebleItem.
  std::shared_ptr<const Template> flyingIcon;
  Ref<GameObject> parent;
  std::vector<Counter> counters;
  int inFlight = 0;
};
