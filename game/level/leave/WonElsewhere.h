#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// While a board is open, its player may win the level on another device. It then ends as if it had never been begun,
// since nothing is left to play for: no life, no streak and no payment is lost, and nothing is promised that the level
// has paid already. Nobody waits for the cloud; an answer that comes late ends the board then. With each answer comes
// the purse as the other device has left it, or the board would sell for coins that are gone.
class WonElsewhere final : public Component {
 public:
  static inline Ref<WonElsewhere> Instance;

  static void Describe(Description<WonElsewhere>& type);

  // When the level begins, and at its win: what another device has saved just before may not be known here.
  void Look();
  // In between, as soon as it has saved: the player's level there, or 0.
  void HearOthersSave(int levelElsewhere);
  // Of the running level.
  bool IsKnown() const;
  // In place of the success popup. The win has been saved, and is not paid.
  void EndWonBoard();

  void OnCreated() override { Instance = this; }

 private:
  void Hear(int levelElsewhere);
  Routine EndBoard();
  Routine TellAndBeginAnew();

  // A tried-out board has the number 0.
  int knownLevel = -1;
};
