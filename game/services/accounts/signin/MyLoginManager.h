#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Ref.h"

class Routine;
struct FBUserData;

// Who is signed in, and the flows that change it. The state stands in the key-value store alone: no provider is asked
// at start-up.
class MyLoginManager final : public Tracked {
 public:
  static constexpr char _IsLoggedInWithFacebook[] = "IsLoggedInWithFB";
  static constexpr char _IsLoggedInWithGoogle[] = "IsLoggedInWithGoogle";
  static constexpr char _IsLoggedInWithApple[] = "IsLoggedInWithApple";

  static inline Ref<MyLoginManager> Instance;

  MyLoginManager() { Instance = this; }

  static bool IsLoggedIn();
  // Whether the player has to sign in; also once the server no longer takes this device for his.
  static bool HasToSignIn();
  static bool IsLoggedInWithGoolge();
  static bool IsLoggedInWithApple();
  static bool IsLoggedInWithFacebook();
  // Only 1 counts as signed in.
  static void SetIsLoggedInWithGoolge(int flag);
  static void SetIsLoggedInWithApple(int flag);
  static void SetIsLoggedInWithFacebook(int flag);

  static bool IsInternetAvailable();
  // Says so in a toast when there is none.
  static bool IsOnlineElseSay();
  static bool IsCurentPlatformEditor();

  // Without a network a flow does not start: a toast, and no answer. Else it answers once; after false the player is
  // signed in or out as he was. One flow runs at a time, and a second one answers false.
  void Sign_InWithGoogle(Callback<bool> callBack);
  void Sign_InWithApple(Callback<bool> callBack);
  void Sign_InWithFacebook(Callback<bool> callBack);
  // The progress goes to the cloud first. The unique id stays, and the game goes on saving under it.
  void Sign_OutFromGoogle(Callback<bool> callBack);
  void Sign_OutFromFacebook(Callback<bool> callBack);
  // For one of several people with one manor: it stays the others', and he begins his own through a restart. False when
  // nothing has changed.
  void LeaveSharedManor(Callback<bool> callBack);
  bool IsBusy() const { return isBusy; }
  // Once the game stands again: goes on with the sign-in of a player for whom the device has been cleared.
  void ResumeSignIn();
  // In that restart, ahead of every service: the store takes what he has left on this device, and the device's
  // settings.
  static void PrepareClearedDevice();
  // From the clearing until he is signed in.
  static bool IsSignInAwaited();
  // Whether a sign-out has just begun the game anew, so that nobody could sign in after it. Tells it once.
  static bool TakeSignInOffer();

  // The second halves of two flows, for the provider's answer.
  void OnAppleLoginSuccess(const std::string& Id, Callback<bool> callBack);
  void FbSyncData(const std::optional<FBUserData>& x, Callback<bool> call);

  void UpdateProfile();

  // Inside the editor: the developer's own id stands in for the unique id.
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
  // Gives the flow's one answer, or none when it may not start.
  std::optional<Callback<bool>> Begin(Callback<bool> callBack);

  Routine SignInForDevelopment(const Provider& provider, Callback<bool> done);
  Routine SignIn(const Provider& provider, Identity identity, Callback<bool> done);
  Routine SignOut(const Provider& provider, Callback<bool> done);

  // The sign-in that goes on after a restart. It ends with the process.
  static std::optional<WaitingSignIn> waiting;
  static inline bool offersSignIn = false;
  bool isBusy = false;
};
