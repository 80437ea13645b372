#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"

// The player's test group, which is part of the address of every level file.
class UserFirebaseGroupHandler final : public Component {
 public:
  static inline Ref<UserFirebaseGroupHandler> instance;

  // Everybody is in group "A", whatever has been stored.
  static std::string MyLevelUserGroup() { return "A"; }
  static void SetMyLevelUserGroup(std::string_view group);
  // Stores any other group than "A" and asks for the current level's file.
  static void SetGroup(std::string_view group);

  void OnCreated() override;
};
