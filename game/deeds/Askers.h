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
  // Also who was only taken in: his place is free for others of his address.
  void Forgive(const std::string& asker);
  bool HasDeclined(const std::string& asker, int64_t seconds) const;
  // Since yesterday, whatever has become of it.
  bool HasAsked(const std::string& asker) const;

  // All of them.
  void Forget();

  // From where the player leads a team with these members.
  void NoteLeader(const OrderedSet<std::string>& members) const;
  // For who comes in without asking. Refuses him as "neighbours" where too many of his address are, sooner if he is new
  // in the game. But where the leader plays, it is his class that comes.
  void Enter(const OrderedSet<std::string>& others, const std::string& leader) const;
  // Takes the player in among so many at most. Gives who makes way for him: a stranger does for a friend, for whoever
  // came to the game before him, and for who comes from where fewer wait, but for nobody from where more do; and all
  // who wait too long. Refuses him as "crowded" where nobody does.
  std::vector<std::string> Admit(Waiting waiting, size_t most, bool isFriend) const;

 private:
  Deed& deed;
  const std::string notes;
};
