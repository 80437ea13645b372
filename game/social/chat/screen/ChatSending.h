#pragma once

#include <functional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"

class GameObject;
class InputField;

// How the bars of all three chats send: one thing at a time, and nothing of the player's is used up before the cloud
// has taken it. A text stays in its field until then, and a rest begins in `taken`. A toast tells of a failure, but for
// Cancelled: then `write` has told it.
class ChatSending : public Tracked {
 public:
  // `taken` and `refused` run even if the screen is gone by then.
  void Send(const std::function<Promise<CloudResult>()>& write, std::function<void()> taken = {},
            std::function<void()> refused = {});
  // Without the blanks around it. Until the answer the buttons stand in the field's place; a refused text shows again.
  void SendText(InputField& field, GameObject& buttons, GameObject& entry,
                const std::function<Promise<CloudResult>(const std::string& text)>& write);

 private:
  bool isUnderWay = false;
  double began = 0;
};
