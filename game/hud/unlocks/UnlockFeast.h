#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Animator;
class GameConfigManager;
class Image;
class Signals;
class Text;
class Turn;
class UnlockManager;
enum class Match3BoosterType;
struct Sprite;

struct UnlockFeastEntry {
  static void Describe(Description<UnlockFeastEntry>& type);
  // Under which the store remembers it.
  std::string Key() const;

  // Where its level stands: here, in that setting, or in the event's schedule.
  int level = 0;
  std::string setting;
  std::string event;
  // None for a feature.
  Match3BoosterType booster{};
  std::shared_ptr<const Sprite> picture;
  // Terms; an event's are its name, and "feast." before it.
  std::string title;
  std::string text;
  // Its button on the main screen. What is used in a level goes to the play button.
  std::string place = "play";
};

// Shows, once, what the player's level has unlocked, and where that stands from now on: one thing a homecoming. It only
// shows: a gift is in the wallet by then.
class UnlockFeast final : public Component {
 public:
  static void Describe(Description<UnlockFeast>& type);
  // The player has come to his level on another device, and knows what it has unlocked.
  static void TakeAllForKnown(int level);
  // He has found the way by himself to what has its button there.
  static void TakeForKnown(std::string_view place);

  void OnStart() override;

 private:
  Routine Celebrate();
  Routine Reveal(const UnlockFeastEntry* entry, const Turn* turn);
  Routine FlyTo(Ref<GameObject> place);
  // The newest that he has not seen and that stands on the screen.
  const UnlockFeastEntry* FindNew() const;
  int LevelOf(const UnlockFeastEntry& entry) const;
  bool IsGranted(const UnlockFeastEntry& entry) const;

  Ref<Signals> signals;
  Ref<GameConfigManager> settings;
  Ref<UnlockManager> unlocks;
  Ref<GameObject> stage;
  Ref<GameObject> flight;
  Ref<Image> emblem;
  Ref<Text> title;
  Ref<Text> text;
  // Of a booster.
  Ref<Text> amount;
  std::vector<UnlockFeastEntry> entries;
};
