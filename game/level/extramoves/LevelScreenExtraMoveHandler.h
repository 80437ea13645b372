#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

enum class Match3BoosterType;

// The level scene's offers for an ad: the extra moves at a retry, and which tool may be had for one.
// Field: match3BoosterTypes.
class LevelScreenExtraMoveHandler final : public Component {
 public:
  static inline Ref<LevelScreenExtraMoveHandler> Instance;

  static void Describe(Description<LevelScreenExtraMoveHandler>& type);

  // None while the player owns one of each.
  Match3BoosterType adBooster() const { return offeredBooster; }
  void ChangeAdBooster(Match3BoosterType type) { offeredBooster = type; }

  // The wish outlives this scene, and holds for the next start of the same level.
  void EnableExtraMovePopupInSameLevel();
  bool canShowExtraMovePopup() const;
  // The action runs when the panel has left.
  void ShowExtraMovePanel(Callback<> closeAction);

  bool isExtraMoveAdWathed() const { return isAdWatched; }
  // The moves of an ad that was watched before the level; the action runs when they have arrived.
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
