#pragma once

struct MansionChat;
struct Speech;

// A dialogue has started, or has ended. The pointers of both signals are good within the call.
struct MansionChatSignal {
  const MansionChat* Dialog = nullptr;
  bool IsStarted = false;
};

// A speech is shown, or the player moves on from it. For the last one the dialogue's own end stands.
struct SpeechSignal {
  const MansionChat* Dialog = nullptr;
  const ::Speech* Speech = nullptr;
  bool IsStarted = false;
};
