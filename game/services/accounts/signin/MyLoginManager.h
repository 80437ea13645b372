#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

class Routine;
struct FBUserData;

// Knows who is signed in, and signs players in and out. The local store alone tells who is signed in: no provider is
// asked when the game starts.
class MyLoginManager final : public Tracked {
 public:
  static constexpr char _IsLoggedInWithFacebook[] = "IsLoggedInWithFB";
  static constexpr char _IsLoggedInWithGoogle[] = "IsLoggedInWithGoogle";
  static constexpr char _IsLoggedInWithApple[] = "IsLoggedInWithApple";

  static inline Ref<MyLoginManager> Instance;

  MyLoginManager() { Instance = this; }

  static bool IsLoggedIn();
  // True if nobody is signed in, or if the server no longer accepts this device, for example after a password reset.
  static bool HasToSignIn();
  static bool IsLoggedInWithGoolge();
  static bool IsLoggedInWithApple();
  static bool IsLoggedInWithFacebook();
  // These three store whether the player is signed in. Only 1 means yes.
  static void SetIsLoggedInWithGoolge(int flag);
  static void SetIsLoggedInWithApple(int flag);
  static void SetIsLoggedInWithFacebook(int flag);

  static bool IsInternetAvailable();
  // Returns false and shows a toast if there is no network.
  static bool IsOnlineElseSay();
  static bool IsCurentPlatformEditor();

  // These three sign the player in, and call back with whether it worked. After false, nothing has changed. There is no
  // call if the device is cleared and the game restarts. There is none without a network either, but a toast tells the
  // player. Only one sign-in or sign-out runs at a time; a second one fails at once.
  void Sign_InWithGoogle(Callback<bool> callBack);
  void Sign_InWithApple(Callback<bool> callBack);
  void Sign_InWithFacebook(Callback<bool> callBack);
  // These two save the progress to the cloud, then sign the player out. The unique id stays, and the game goes on
  // saving under it.
  void Sign_OutFromGoogle(Callback<bool> callBack);
  void Sign_OutFromFacebook(Callback<bool> callBack);
  // Lets one of several people who share a manor begin their own, after a restart. The others keep the shared manor.
  // Calls back with false if nothing has changed.
  void LeaveSharedManor(Callback<bool> callBack);
  bool IsBusy() const { return isBusy; }
  // Continues the sign-in for which the device was cleared, if there is one. Call this when a scene is ready after the
  // restart.
  void ResumeSignIn();
  // Call this when the game starts, before any service is created. If the device was just cleared for another player,
  // this restores what that player has left here, and the device's settings.
  static void PrepareClearedDevice();
  // True after the device was cleared for a player, until that player is signed in.
  static bool IsSignInAwaited();
  // Returns true once after a sign-out that has restarted the game. The start screen then offers the sign-in, because
  // the restart has closed the window in which somebody else could sign in.
  static bool TakeSignInOffer();

  // These two continue a sign-in after the provider has answered.
  void OnAppleLoginSuccess(const std::string& Id, Callback<bool> callBack);
  void FbSyncData(const std::optional<FBUserData>& x, Callback<bool> call);

  void UpdateProfile();

  // For development builds: use the id in APIHandler::TempUserId as the player's unique id.
  bool IsCustomUniqueIdGiven = true;

 private:
  struct Provider;
  struct Identity;
  struct WaitingSignIn;
  static const Provider kGoogle;
  static const Provider kApple;
  static const Provider kFacebook;

  static void SetFlagsFor(const Provider& provider);
  static void ForgetAccounts();
  // Call this before a sign-in or sign-out. Returns the callback for its result, or null if it must not start: the
  // network is missing, or another one is running.
  std::optional<Callback<bool>> Begin(Callback<bool> callBack);

  Routine SignInForDevelopment(const Provider& provider, Callback<bool> done);
  Routine SignIn(const Provider& provider, Identity identity, Callback<bool> done);
  Routine SignOut(const Provider& provider, Callback<bool> done);

  // The sign-in that continues after the device was cleared and the game has restarted. It is static, because the
  // restart creates a new MyLoginManager.
  static std::optional<WaitingSignIn> waiting;
  static inline bool offersSignIn = false;
  bool isBusy = false;
};
