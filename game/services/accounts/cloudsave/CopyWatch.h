#pragma once

#include <functional>
#include <string>

#include "engine/cloud/DocumentRef.h"
#include "engine/objects/Tracked.h"

// Hears that another device of the player has saved, or deleted him, also while this one only lies open. Its own saves
// it does not mention.
class CopyWatch final : public Tracked {
 public:
  using Tell = std::function<void(const std::vector<Document>& copy)>;

  explicit CopyWatch(Tell tell) : tell(std::move(tell)) {}

  // From now on the copy of whoever is signed in.
  void Follow();

 private:
  void Listen();
  void Hear(const DocumentChanges& changes);

  Tell tell;
  std::string user;
  Listening listening;
};
