#pragma once

#include <functional>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"

// Sends what the player writes in a chat, one message at a time. A failure must cost the player nothing. So empty the
// input field, or begin the wait for the next request for lives, in `taken`: it runs only after the database has stored
// the message.
// A toast reports failures. Only Cancelled shows none, because `write` has already told the player.
class ChatSending : public Tracked {
 public:
  // Calls `write`, which sends the message, and then `taken` if it was stored, or `refused` if not. These two run even
  // if the screen is gone by then.
  void Send(const std::function<Promise<CloudResult>()>& write, std::function<void()> taken = {},
            std::function<void()> refused = {});

 private:
  bool isUnderWay = false;
  double began = 0;
};
