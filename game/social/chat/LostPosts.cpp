#include "game/social/chat/LostPosts.h"

#include <map>

#include "engine/objects/PerApp.h"
#include "game/ports/ServerClockPort.h"

namespace {

PerApp<std::map<std::string, int64_t>> lostPosts;

}  // namespace

int64_t LostPosts::EarlierTry(const std::string& post) {
  // If the same text comes later than this, it is a new message.
  constexpr int64_t kSecondsToTryAgain = 3600;
  const auto earlier = lostPosts->find(post);
  const bool isRecent =
      earlier != lostPosts->end() && earlier->second + kSecondsToTryAgain > ServerClockPort::Get().CloudTime().Unix();
  return isRecent ? earlier->second - kMaxApart : 0;
}

void LostPosts::Note(const std::string& post, int64_t second, CloudResult answer) {
  const bool isLost = answer == CloudResult::Offline || answer == CloudResult::Failed;
  if (!isLost || EarlierTry(post) == 0) lostPosts->erase(post);
  if (isLost) lostPosts->emplace(post, second);
}
