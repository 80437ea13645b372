#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/dialogue/SpeechBalloonCollection.h"

class PortraitDoll;
class Text;

// A small card at the top of the main screen, on which a character says a line or two. The player can use the screen
// meanwhile.
class RemarkBalloon final : public Component {
 public:
  static inline Ref<RemarkBalloon> Instance;
  static void Describe(Description<RemarkBalloon>& type);

  // Calls `done` after the last line, or earlier if the remark is dismissed or replaced by another.
  void Show(const SpeechBubble& group, Callback<> done);
  void Dismiss();

  void OnCreated() override { Instance = this; }

 private:
  Routine Say(SpeechBubble group);

  Ref<GameObject> panel;
  Ref<PortraitDoll> portrait;
  Ref<Text> text;
  Running saying;
  Callback<> onDone;
};
