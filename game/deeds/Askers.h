#pragma once

#include "engine/cloud/Deed.h"

// Who wants something of a player or a team, such as to be its friend: so that a crowd of strangers takes nobody's
// place. What is remembered for that lies in a document that no player reads.
class Askers {
 public:
  // Of those who wait for an answer, with the second at which they asked.
  using Waiting = std::map<std::string, int64_t>;

  static constexpr int64_t kDay = 86400;

  Askers(Deed& deed, std::string notes) : deed(deed), notes(std::move(notes)) {}

  // Who was taken in: his place is free for others of his address.
  void Forget(const std::string& asker);
  void ForgetAll();

  // Takes the player in among so many at most. Gives who makes way for him: a stranger does for a friend, for whoever
  // came to the game before him, and for who comes from where fewer wait, but for nobody from where more do; and all
  // who wait too long. Refuses him as "crowded" where nobody does.
  std::vector<std::string> Admit(Waiting waiting, size_t most, bool isFriend) const;

 private:
  Deed& deed;
  const std::string notes;
};
