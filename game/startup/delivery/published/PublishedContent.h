#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

struct Publication;

// Brings what the server has published since this program was made: levels, texts, events. At the start it asks once.
// What comes while the start screen still loads is taken at once, by a restart; what takes longer, at the next start.
// A publication counts only once all of it is on the disk, and only for the program that it was made for.
class PublishedContent final : public Component {
 public:
  static inline Ref<PublishedContent> Instance;

  // Before the first scene: puts the publication that the device holds in front of the program's own files. One that
  // has kept the game from starting several times in a row is dropped for a day.
  static void TakeHeld();
  // The game has started with it.
  static void NoteGoodStart();
  // For a few seconds, while the answer may change what the start is about to load.
  static bool IsAwaited();

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine Look();
  Routine Fetch(std::string text, Publication publication);

  bool isLooking = false;
  double patienceEnds = 0;
};
