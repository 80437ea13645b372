#pragma once

#include <optional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

// Carries the signed-in player's quest record into his document. Until the cloud has taken it, it stays in the device's
// store and counts before the document's: so a claim is stored together with its reward, and neither a closed game nor
// an older answer of the cloud undoes anything. The document's text is kept too, for a start without the cloud.
class TeamQuestOutbox final : public Tracked {
 public:
  static constexpr char kKey[] = "TeamQuestUnsentRecord";

  // His other device has written since this one last knew the document.
  struct News {
    std::string text;
    std::string before;
  };

  // Whether the player's document has been read. Until then only what this device knows is there.
  static bool IsDocumentKnown();
  // The document's text, as this device last knew it. The next Read may bring another.
  static std::string Known();
  // The newest text of this device.
  std::string Read();
  // Only while this device has something of its own to send; else Read gives them. They come once.
  std::optional<News> TakeNews();
  void Write(const std::string& text);
  // What this device has; the document stays.
  void Forget();
  // Steps that follow each other go out as one write.
  void SendSoon();

  // A write has met such news: who owns the record reads again, and writes both as one.
  Callback<> onNews;

 private:
  void Send();
  void OnAnswer(const std::string& playerId, CloudResult result, const std::string& held);

  Tween sending;
  double nextWriteInLevel = 0;
  // On its way to the cloud.
  std::string underWay;
};
