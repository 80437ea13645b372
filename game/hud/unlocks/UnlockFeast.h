#pragma once

#include <vector>

#include "game/core/items/Match3BoosterType.h"
#include "game/shell/popups/GamePopup.h"

class GameConfigManager;
class Signals;
class Text;
class UnlockManager;
struct Sprite;

struct UnlockFeastEntry {
  static void Describe(Description<UnlockFeastEntry>& type);

  // The name of the setting that holds its level.
  std::string setting;
  // None for a feature.
  Match3BoosterType booster = Match3BoosterType::None;
  std::shared_ptr<const Sprite> picture;
  // Terms.
  std::string title;
  std::string text;
};

// Celebrates, once, what the player's level has just unlocked. It only shows: the gift is in the wallet by then.
class UnlockFeast final : public Component {
 public:
  static void Describe(Description<UnlockFeast>& type);

  void OnStart() override;

 private:
  Routine Celebrate();

  Ref<Signals> signals;
  Ref<GameConfigManager> settings;
  Ref<PopupManager> popups;
  Ref<UnlockManager> unlocks;
  std::vector<UnlockFeastEntry> entries;
};

// Goes at a tap, or by itself.
class UnlockFeastPopup final : public GamePopup {
 public:
  static void Describe(Description<UnlockFeastPopup>& type);

  void Init(const UnlockFeastEntry& entry);

 private:
  Routine CloseLater();

  Ref<Image> prize;
  Ref<Text> title;
  Ref<Text> text;
  Ref<Text> amount;
};
