#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/meta/cutscenes/dialogue/SpeechBalloonCollection.h"

class PortraitDoll;
class Text;

// Somebody looks in over the lower edge of the main scene and says a line or two; the player need not wait for it.
// Fields: panel, portrait, text.
class RemarkBalloon final : public Component {
 public:
  static inline Ref<RemarkBalloon> Instance;
  static void Describe(Description<RemarkBalloon>& type);

  // Answers when the group is over, or has given way to another.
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
