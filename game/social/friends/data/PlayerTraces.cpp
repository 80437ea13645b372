#include "game/social/friends/data/PlayerTraces.h"

#include "engine/cloud/Documents.h"
#include "game/deeds/FriendDeeds.h"
#include "game/shell/popups/WriteAnswers.h"

Promise<> PlayerTraces::Delete(const std::string& teamId) {
  const Promise<DeedAnswer> end = Documents::Do(FriendDeeds::Vanish(teamId));
  WriteAnswers::LogIfFailed(end, "the end of a deleted player's traces");
  return end.Then(Forever(), [] {});
}
