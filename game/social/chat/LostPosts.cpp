#include "game/social/chat/LostPosts.h"

#include <map>

#include "engine/objects/PerApp.h"
#include "game/social/chat/MessageTypesClass.h"

namespace {

PerApp<std::map<std::string, int64_t>> lostPosts;

}  // namespace

int64_t LostPosts::EarlierTry(const std::string& post) {
  const auto earlier = lostPosts->find(post);
  return earlier == lostPosts->end() ? 0 : earlier->second;
}

bool LostPosts::IsSame(int kind, const std::string& standing, const std::string& posted) {
  return kind == int(MessageType::RequestingHeartType) || standing == posted;
}

void LostPosts::Note(const std::string& post, int64_t second, CloudResult answer) {
  const bool isLost = answer == CloudResult::Offline || answer == CloudResult::Failed;
  isLost ? void(lostPosts->emplace(post, second)) : void(lostPosts->erase(post));
}
