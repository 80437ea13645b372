#pragma once

struct MansionChat;
struct Speech;

// Fired when a dialogue starts or ends. In both signals of this file, the pointers are only valid while the handler
// runs.
struct MansionChatSignal {
  const MansionChat* Dialog = nullptr;
  bool IsStarted = false;
};

// Fired when a line is shown (`IsStarted`), and again when the player taps to see the next line. There is no second
// signal for the last line: the dialogue's own end replaces it.
struct SpeechSignal {
  const MansionChat* Dialog = nullptr;
  const ::Speech* Speech = nullptr;
  bool IsStarted = false;
};
