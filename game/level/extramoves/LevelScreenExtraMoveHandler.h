#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

enum class Match3BoosterType;

// Offers things for an ad in the level scene: more moves at a retry, and one of the tools in `match3BoosterTypes`.
class LevelScreenExtraMoveHandler final : public Component {
 public:
  static inline Ref<LevelScreenExtraMoveHandler> Instance;

  static void Describe(Description<LevelScreenExtraMoveHandler>& type);

  // Returns the tool that this level offers for an ad, or None if the player has all of them.
  Match3BoosterType adBooster() const { return offeredBooster; }
  void ChangeAdBooster(Match3BoosterType type) { offeredBooster = type; }

  // Call this when the player gives up. If the same level starts again, it offers moves for an ad.
  void EnableExtraMovePopupInSameLevel();
  bool canShowExtraMovePopup() const;
  // `closeAction` runs when the panel has left the screen.
  void ShowExtraMovePanel(Callback<> closeAction);

  bool isExtraMoveAdWathed() const { return isAdWatched; }
  // Adds the moves for an ad that was watched before the level, and then runs `action`. Unused so far: nothing sets
  // `isAdWatched`.
  void AddExtraMove(Callback<> action);
  void AddExtraMoveFromSceneButton(int count);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void PickAdBooster();

  static inline int levelGivenUp = 0;

  std::vector<Match3BoosterType> match3BoosterTypes;
  Match3BoosterType offeredBooster{};
  bool isAdWatched = false;
};
