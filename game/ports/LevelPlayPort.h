#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

enum class Match3BoosterType;

// Starts and runs levels.
class LevelPlayPort : public Port<LevelPlayPort> {
 public:
  // Opens the popup from which the player starts the next level. A player who has won all levels is told that more will
  // come.
  virtual void ShowLevelEnterPopup() {}

  // Returns the number of the level that is played next: the day's tip level if the player has chosen it, otherwise the
  // player's own level, or a random one after the last level. nullopt only if nobody provides this port.
  virtual std::optional<int> GetLevelNumberToLoad() { return std::nullopt; }
  // True if there is a main level with this number.
  virtual bool IsInCatalogue(int /*levelNo*/) { return true; }
  // False if the player has won all levels.
  virtual bool HasLevelsLeft() const { return true; }

  // Match3SceneLoader uses these five for levels that are not the player's own: the level of the level editor, an
  // automatic test of it, or any level by its number.
  virtual bool HasEditorLevel() const { return false; }
  virtual bool HasLevelTestSettings() const { return false; }
  virtual void StartLevelTest() {}
  virtual void LoadLevelFromEditor() {}
  virtual void LoadLevel(int /*levelNo*/) {}
  // Starts the player's level with the boosters that the player has chosen.
  virtual void PlayLevel() {}

  virtual bool IsMultipleBoard() const { return false; }
  virtual void StartMultipleBoardAnimation(Callback<> done) { done(); }
  virtual void StartTutorials() {}
  // In each level, only one tool can be had for watching an ad. Reserves this offer for `tool`. Returns false if
  // another tool has it already.
  virtual bool ReserveAdBooster(Match3BoosterType /*tool*/) { return false; }
  virtual void DisposeMatch3LevelData() {}
};
