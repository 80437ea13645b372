#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"

// Carries the signed-in player's quest record into his document. Until the cloud has taken it, it stays in the device's
// store and counts before the document's: so a claim is stored together with its reward, and neither a closed game nor
// an older answer of the cloud undoes anything.
class TeamQuestOutbox final : public Tracked {
 public:
  static constexpr char kKey[] = "TeamQuestUnsentRecord";

  // The newest text, which his record in memory then has too.
  std::string Read();
  void Write(const std::string& text);
  // Steps that follow each other go out as one write.
  void SendSoon();

 private:
  void Send();

  Tween sending;
  double nextWriteInLevel = 0;
};
