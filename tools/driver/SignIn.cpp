#include "tools/driver/SignIn.h"

#include <limits>

#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/FieldJson.h"
#include "engine/run/App.h"
#include "engine/ui/Terms.h"
#include "game/core/app/SceneNames.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/startup/home/MainSceneLoader.h"
#include "tools/driver/Game.h"
#include "tools/driver/Script.h"

namespace {

Script::Answer SignInVerb(Game& game, Words& words) {
  const int person = words.IsEmpty() ? 0 : int(words.Number());
  words.End();
  SignIn::As(game, person);
  return {Concat("id ", game.Prefs().GetText("Login_UserID"))};
}

Script::Answer CloudVerb(Game& game, Words& words) {
  if (words.Take("fail")) {
    const std::string call = words.Word();
    game.Cloud().FailNext(call, words.IsEmpty() ? std::numeric_limits<int>::max() : int(words.Number()));
  } else if (words.Take("delay")) {
    game.Cloud().SetDelay(float(words.Number()));
  } else if (words.Take("off")) {
    game.Cloud().GoOffline();
  } else if (words.Take("on")) {
    game.Cloud().GoOnline().FailNoMore();
  } else {
    throw Script::Misused();
  }
  words.End();
  return {};
}

Script::Answer DocumentVerb(Game& game, Words& words) {
  const Document document = game.Cloud().Peek(words.Word());
  words.End();
  std::string lines;
  for (const auto& [name, value] : document.GetFields())
    lines += Concat("  ", name, ": ", FieldJson::Write(value).ToText(), "\n");
  return {std::string(EnumName(document.result)), lines};
}

const bool kSignInVerbsAdded[] = {Script::AddVerb("signin [PERSON]", SignInVerb),
                                  Script::AddVerb("cloud on | off | fail CALL [COUNT] | delay SECONDS", CloudVerb),
                                  Script::AddVerb("document PATH", DocumentVerb)};

}  // namespace

// Registers an account on the server's sign-in card. If the name is taken, signs in to that account instead.
void SignIn::FillInCard(Game& game, const std::string& name, const std::string& password) {
  game.Tap("SignIn/other");
  game.Tap("fields/name");
  // The enter key moves on to the next field. In the last field, it submits the form.
  for (const std::string& text : {name, password, password}) {
    game.Type(text + "\n");
    game.Step(2);
  }
  const auto isTaken = [&] { return game.Shows(Terms::Get("signin.taken")); };
  game.Until("the card has answered", [&] { return isTaken() || !game.Find("SignIn"); }, 60);
  if (!isTaken()) return;
  game.Tap("SignIn/other");
  game.Tap("SignIn/submit");
}

void SignIn::Begin(Game& game, int person) {
  game.Begin();
  if (!game.IsPopupOpen("MiniLoginPopup")) {
    if (!Scenes::Get(SceneNames::kPreloader) && !game.IsPopupOpen("SettingsPopup")) game.Open("SettingsPopup");
    game.Tap(game.IsPopupOpen("SettingsPopup") ? "SettingsPopup/signIn/google" : "safe/signIn");
  }
  if (game.IsPopupOpen("MiniLoginPopup")) game.Tap("MiniLoginPopup/google");
  if (App::Current()->GetSetup().cloud.server.empty()) return game.Tap(Concat("account", person));
  FillInCard(game, Concat("player ", person), Concat("password of ", person));
}

void SignIn::As(Game& game, int person) {
  Begin(game, person);
  const auto hasAnswered = [] { return !MyLoginManager::Instance->IsBusy(); };
  const auto asksGuest = [&] { return game.IsPopupOpen("GuestsGameQuestion"); };
  const auto asksToShare = [&] { return game.IsPopupOpen("ShareManorQuestion"); };
  game.Until("the sign-in has answered or asks", [&] { return hasAnswered() || asksGuest() || asksToShare(); }, 60);
  if (asksToShare()) {
    game.Tap("ShareManorQuestion/apart");
    game.Until("he is signed in to a game of his own", MyLoginManager::IsLoggedIn, 90);
  } else {
    if (asksGuest()) game.Tap("GuestsGameQuestion/yes");
    game.Until("the sign-in has answered", hasAnswered, 60);
  }
  if (!MyLoginManager::IsLoggedIn()) throw DriverFailure("the sign-in has failed");
  AwaitRestart(game);
  GameSteps::PassStartScreen(game);
  game.Until("the main scene is free", [] {
    const MainSceneLoader* const loader = Scenes::FindOne<MainSceneLoader>();
    return loader && loader->HasStartedSession() && !Scenes::Find("MainCanvas/Fade");
  });
}

void SignIn::AwaitRestart(Game& game) {
  const Ref<MyLoginManager> before = MyLoginManager::Instance;
  game.Until("the game starts anew", [&] { return !before; });
}
