#pragma once

#include <functional>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"

// How the bars of all three chats send: one thing at a time, and nothing of the player's is used up before the cloud
// has taken it. A text leaves its field, and a rest begins, in `taken`. A toast tells of a failure, but for Cancelled:
// then `write` has told it.
class ChatSending : public Tracked {
 public:
  // `taken` and `refused` run even if the screen is gone by then.
  void Send(const std::function<Promise<CloudResult>()>& write, std::function<void()> taken = {},
            std::function<void()> refused = {});

 private:
  bool isUnderWay = false;
  double began = 0;
};
