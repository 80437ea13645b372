#pragma once

#include <optional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

// Writes the signed-in player's quest record, a JSON text, into the player's public record in the cloud.
// Until that has worked, the text stays in the local store, and wins over the cloud's. So a claim is stored together
// with its reward, and isn't lost when the game is closed or an old answer arrives. The cloud's text is stored too, for
// a start without a network.
class TeamQuestOutbox final : public Tracked {
 public:
  static constexpr char kKey[] = "TeamQuestUnsentRecord";

  // Another device has written `text` to the cloud. `before` is the cloud's text that this device knew until then.
  struct News {
    std::string text;
    std::string before;
  };

  // True if the player's public record is loaded. Until then, there are only the texts in the local store.
  static bool IsDocumentKnown();
  // Returns the cloud's text as this device last read or wrote it. Call this before Read, which may update it.
  static std::string LastCloudText();
  // Returns this device's newest text: the unsent one, or the cloud's if everything is sent.
  std::string Read();
  // Returns what another device has written, but only if this device has an unsent text too, so that both must be
  // merged. Otherwise Read returns the other device's text. Returns the same text only once.
  std::optional<News> TakeNews();
  void Write(const std::string& text);
  // Deletes the texts in the local store, but not the one in the cloud.
  void Forget();
  // Sends the unsent text after a second. Changes within that time need only one write.
  void SendSoon();

  // Called if a text wasn't sent because another device has written in the meantime. The owner must read the record
  // again and merge both.
  Callback<> onNews;

 private:
  void Send();
  void OnAnswer(const std::string& playerId, CloudResult result, const std::string& held);

  Tween sending;
  double nextWriteInLevel = 0;
  // The text that is being sent, or empty.
  std::string underWay;
};
