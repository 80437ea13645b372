#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Signs in with Apple, which works only on iOS. The account's id comes from the token that Apple has signed.
class MyAppleSignInScript final : public Component {
 public:
  static inline Ref<MyAppleSignInScript> instance;

  // Calls `IsSuccess` once: with true and the account's id, or with false and an empty text.
  void SignInWithApple(Callback<bool, const std::string&> IsSuccess);

  void OnEnabled() override { instance = this; }

  // The account's id in development builds, which don't ask Apple.
  std::string TempUserId = "1000000000000001";
};
