/*
 * Starts the cloud and holds back work that needs it. A successful start opens the gate once,
 * which runs the registered actions; those added later run at once. Callers can wait for the
 * attempt to end, or queue work that also needs the internet.
 */
#include "game/core/cloud/FirebaseInit.h"

#include <algorithm>
#include <vector>

#include "engine/cloud/Cloud.h"
#include "engine/cloud/Documents.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"

namespace {

constexpr int kLastLevelThatKeepsCopies = 2;

struct Gate : Tracked {
  struct Action {
    Handle owner;
    Callback<> run;
  };

  bool isOpen = false;
  std::vector<Action> OnFirebaseInit;
};

PerApp<Gate> gate;

void OpenGate() {
  // If two starts overlap, the second finds the gate open and leaves. The flag is set before the
  // actions run, so they already see IsInitSuccess() as true.
  if (std::exchange(gate->isOpen, true)) return;
  // Clearing comes before the actions, which may use documents. From level 3 on the copies go; up
  // to level 2 they stay.
  if (MyDB::GetIntData(DBKeys::Level) > kLastLevelThatKeepsCopies) Documents::ClearCache();
  FirebaseInit::RaiseFirebaseInitAction();
}

Routine RunOnline(std::function<void()> action) {
  // Both must hold at the same moment.
  co_await Until([] { return FirebaseInit::IsInitSuccess() && InternetChecker::IsConnectedtoInternet(); });
  action();
}

}  // namespace

Promise<> FirebaseInit::InitFirebase() {
  DebugClass::DebugMessageWithColor(Concat("FirebaseInitStart:", IsInitSuccess()), "red");
  if (IsInitSuccess()) return Promise<>::Done();
  const Promise<> tried;
  // Resolves on failure too: the promise tells that the attempt is over, not that it worked.
  Start({Forever(), [tried] { tried.Resolve(); }});
  // Offline, the caller needn't wait. The start goes on and can still open the gate later.
  if (InternetChecker::IsInternetOff()) tried.Resolve();
  return tried;
}

void FirebaseInit::Start(Callback<bool> done) {
  if (IsInitSuccess()) return done(true);
  Cloud::Start().Then(&*gate, [done](CloudResult result) {
    if (result == CloudResult::Done) OpenGate();
    done(result == CloudResult::Done);
  });
}

bool FirebaseInit::IsInitSuccess() { return gate->isOpen; }

void FirebaseInit::AddFirebaseInitAction(Owner owner, std::function<void()> action) {
  // Entries with an empty callback go first, or they would block a new action of the same owner.
  std::erase_if(gate->OnFirebaseInit, [](const Gate::Action& known) { return !known.run; });
  // One action per owner: a second is ignored, even if it differs.
  if (std::ranges::count(gate->OnFirebaseInit, Handle(owner), &Gate::Action::owner) > 0) return;
  const Callback<> run(owner, std::move(action));
  gate->OnFirebaseInit.push_back({owner, run});
  // The action also stays in the list, so a later RaiseFirebaseInitAction runs it again.
  if (IsInitSuccess()) run();
}

void FirebaseInit::AddOnlineAction(Owner owner, std::function<void()> action) {
  RunFor(owner, RunOnline(std::move(action)));
}

void FirebaseInit::RemoveFirebaseInitAction(Owner owner) {
  std::erase_if(gate->OnFirebaseInit, [&](const Gate::Action& known) { return known.owner == Handle(owner); });
}

void FirebaseInit::RaiseFirebaseInitAction() {
  // Loops over a copy, because an action may add or remove entries while it runs.
  for (const Gate::Action& action : std::vector(gate->OnFirebaseInit)) action.run();
}
