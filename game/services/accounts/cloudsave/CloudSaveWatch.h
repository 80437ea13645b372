#pragma once

#include <functional>
#include <string>

#include "engine/cloud/DocumentRef.h"
#include "engine/objects/Tracked.h"

// Calls `tell` when another device has written the player's cloud save or deleted the player. This device's own saves
// are ignored.
class CloudSaveWatch final : public Tracked {
 public:
  using Tell = std::function<void(const std::vector<Document>& copy)>;

  explicit CloudSaveWatch(Tell tell) : tell(std::move(tell)) {}

  // Watches the cloud save of the player who is signed in now.
  void Follow();

 private:
  void Listen();
  void Hear(const DocumentChanges& changes);

  Tell tell;
  std::string user;
  Listening listening;
};
