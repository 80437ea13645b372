#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Signs in with Apple, on iOS. The account's id is the user identifier of its checked token.
class MyAppleSignInScript final : public Component {
 public:
  static inline Ref<MyAppleSignInScript> instance;

  // Answers once: true and the id, or false and nothing.
  void SignInWithApple(Callback<bool, const std::string&> IsSuccess);

  void OnEnabled() override { instance = this; }

  // Stands in for the provider inside the editor, and nowhere else.
  std::string TempUserId = "1000000000000001";
};
