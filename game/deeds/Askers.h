#pragma once

#include <span>

#include "engine/cloud/Deed.h"
#include "engine/objects/Ordered.h"

// Who wants something of a player or a team, such as to be its friend: so that a "no" holds for a while, and a crowd of
// strangers takes nobody's place. What is remembered for that lies in a document that no player reads.
class Askers {
 public:
  // Of those who wait for an answer, with the second at which they asked.
  using Waiting = std::map<std::string, int64_t>;

  static constexpr int64_t kDay = 86400;

  Askers(Deed& deed, std::string notes) : deed(deed), notes(std::move(notes)) {}

  void Decline(const std::string& asker);
  void Forgive(const std::string& asker);
  bool HasDeclined(const std::string& asker, int64_t seconds) const;

  // All of them.
  void Forget();

  // For who comes in without asking. Refuses him as "full" where too many of his address are, sooner if he is new in
  // the game.
  void Enter(const OrderedSet<std::string>& others) const;
  // Takes the player in among so many at most. Gives who makes way for him: a stranger does for a friend and for
  // whoever came to the game before him, and for all who waits too long. Refuses him as "crowded" where nobody does.
  std::vector<std::string> Admit(Waiting waiting, size_t most, bool isFriend) const;

 private:
  Deed& deed;
  const std::string notes;
};
