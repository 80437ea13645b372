#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

// The gate in front of the cloud services. Behind it stand `Documents` and `Cloud` of the engine.
namespace FirebaseInit {

// Resolves when the start has been tried, and at once when it has succeeded already or there is no network.
// Whether it has succeeded is for IsInitSuccess to say.
Promise<> InitFirebase();
// One attempt, whatever the network; true at once after a success.
void Start(Callback<bool> done);
bool IsInitSuccess();
inline bool IsFirebaseInitDone() { return IsInitSuccess(); }

// One action for each owner: it runs when the cloud has started, or inside this call if it has already.
void AddFirebaseInitAction(Owner owner, std::function<void()> action);
// Runs the action once the cloud has started and there is a network. An owner may have several.
void AddOnlineAction(Owner owner, std::function<void()> action);
void RemoveFirebaseInitAction(Owner owner);
void RaiseFirebaseInitAction();

}  // namespace FirebaseInit
