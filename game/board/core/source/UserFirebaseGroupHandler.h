#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"

// The player's test group. It is part of the server's address of every level file.
class UserFirebaseGroupHandler final : public Component {
 public:
  static inline Ref<UserFirebaseGroupHandler> instance;

  // Returns "A" for everybody, even if another group is stored.
  static std::string MyLevelUserGroup() { return "A"; }
  static void SetMyLevelUserGroup(std::string_view group);
  // Stores the group and starts the download of the current level. Does nothing for "A" or an empty name.
  static void SetGroup(std::string_view group);

  void OnCreated() override;
};
