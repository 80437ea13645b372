#include "game/social/chat/LostPosts.h"

#include <map>

#include "engine/objects/PerApp.h"

namespace {

PerApp<std::map<std::string, int64_t>> lostPosts;

}  // namespace

int64_t LostPosts::EarlierTry(const std::string& post) {
  // The database stores a message under the server's second, and this device's clock may be a little ahead of that.
  constexpr int64_t kMaxApart = 5;
  const auto earlier = lostPosts->find(post);
  return earlier == lostPosts->end() ? 0 : earlier->second - kMaxApart;
}

void LostPosts::Note(const std::string& post, int64_t second, CloudResult answer) {
  const bool isLost = answer == CloudResult::Offline || answer == CloudResult::Failed;
  isLost ? void(lostPosts->emplace(post, second)) : void(lostPosts->erase(post));
}
