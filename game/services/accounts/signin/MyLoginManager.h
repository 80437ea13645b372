#pragma once

#include <string>

#include "engine/objects/Ref.h"

// Who is signed in. The state stands in the key-value store alone: no provider is asked at start-up.
class MyLoginManager final : public Tracked {
 public:
  static constexpr char _IsLoggedInWithFacebook[] = "IsLoggedInWithFB";
  static constexpr char _IsLoggedInWithGoogle[] = "IsLoggedInWithGoogle";
  static constexpr char _IsLoggedInWithApple[] = "IsLoggedInWithApple";

  static bool IsLoggedIn();
  static bool IsLoggedInWithGoolge();
  static bool IsLoggedInWithApple();
  static bool IsLoggedInWithFacebook();
  // Only 1 counts as signed in.
  static void SetIsLoggedInWithGoolge(int flag);
  static void SetIsLoggedInWithApple(int flag);
  static void SetIsLoggedInWithFacebook(int flag);

  static bool IsInternetAvailable();
  static bool IsCurentPlatformEditor();
};
