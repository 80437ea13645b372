#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

enum class Match3BoosterType;

// Entering and playing a level.
class LevelPlayPort : public Port<LevelPlayPort> {
 public:
  // For the player's own level, in the ordinary mode. Who has won them all reads instead that more are to come.
  virtual void ShowLevelEnterPopup() {}

  // The tip level, a random level or the player's own. None without a level master.
  virtual std::optional<int> GetLevelNumberToLoad() { return std::nullopt; }
  // Whether the catalogue of main levels has it.
  virtual bool IsInCatalogue(int /*levelNo*/) { return true; }

  // The four ways in which the level scene begins: see Match3SceneLoader.
  virtual bool HasEditorLevel() const { return false; }
  virtual bool HasLevelTestSettings() const { return false; }
  virtual void StartLevelTest() {}
  virtual void LoadLevelFromEditor() {}
  virtual void LoadLevel(int /*levelNo*/) {}
  // With the boosters that the player has chosen.
  virtual void PlayLevel() {}

  virtual bool IsMultipleBoard() const { return false; }
  virtual void StartMultipleBoardAnimation(Callback<> done) { done(); }
  virtual void StartTutorials() {}
  // Only one tool of a level is to be had for an ad: the first that asks.
  virtual bool ReserveAdBooster(Match3BoosterType /*tool*/) { return false; }
  virtual void DisposeMatch3LevelData() {}
};
