#include <gmock/gmock.h>

#include <fstream>

#include "engine/cloud/ServerAccounts.h"
#include "engine/files/Crypto.h"
#include "engine/files/UserFiles.h"
#include "engine/ui/Terms.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "tests/host/FarGames.h"
#include "tests/host/Front.h"
#include "tests/support/EngineTest.h"

namespace {

using namespace FarGames;

// Changes one digit of the secret by which the server knows this device.
void LoseSecretIn(const std::filesystem::path& data) {
  const std::filesystem::path file = data / "cloud/servers.json";
  std::string agreed = ReadWholeFile(file).value_or("");
  const size_t digit = agreed.find("\"secret\":\"") + 40;
  agreed[digit] = agreed[digit] == '0' ? '1' : '0';
  std::ofstream(file) << agreed;
}

class ServerSecrets : public EngineTest {
 protected:
  // Asks for a new session token, and returns the hashed name of the device that the token is for. Returns an empty
  // text if the server sends no token.
  std::string Mark() {
    const std::string pass = accounts->SessionTokenSource()(true);
    return Json::Parse(Crypto::FromBase64(pass.substr(0, pass.find('.'))).value_or(""))["marks"][0].Text();
  }
  void SetUp() override {
    EngineTest::SetUp();
    accounts.emplace(front.Address());
  }
  void StartAnew() {
    Restart();
    accounts.emplace(front.Address());
  }

  const TempFolder folder;
  const TrialServer server{folder.Path() / "documents.db"};
  const TrialServer other{folder.Path() / "other.db"};
  Front front{server};
  std::optional<ServerAccounts> accounts;
};

TEST_F(ServerSecrets, ADeviceStaysItselfWhateverHasRefusedIt) {
  const std::string own = Mark();
  ASSERT_FALSE(own.empty());
  const std::pair<const char*, std::function<void()>> refusals[] = {
      {"all, once", [&] { front.RefuseNext(1); }},
      {"all, for a while",
       [&] {
         front.RefuseNext(20);
         for (int i = 0; i < 3; ++i) EXPECT_EQ(Mark(), "");
         front.RefuseNext(0);
       }},
      {"all but the last try", [&] { front.RefuseNext(2); }},
      {"a crowd at its address", [&] { front.RefuseNext(2, {429, "<html>", "text/html"}); }},
      {"another database",
       [&] {
         front.LeadTo(other);
         EXPECT_NE(Mark(), "");
         front.LeadTo(server);
       }},
      {"another address", [&] { ServerAccounts(other.Address()).SessionTokenSource()(true); }},
      {"its own disk, at the start", [&] {
         const std::filesystem::path file = data.Path() / "cloud/servers.json";
         rename(file, data.Path() / "away");
         StartAnew();
         rename(data.Path() / "away", file);
       }}};
  for (const auto& [what, refuse] : refusals) {
    for (const bool isStartedAnew : {false, true}) {
      refuse();
      if (isStartedAnew) StartAnew();
      EXPECT_EQ(Mark(), own) << what << ", started anew: " << isStartedAnew;
    }
  }
}

TEST_F(ServerSecrets, WhoseSecretIsWrongBecomesAnotherDeviceForGood) {
  const std::string own = Mark();
  LoseSecretIn(data.Path());
  StartAnew();
  const std::string now = Mark();
  EXPECT_TRUE(!now.empty() && now != own);
  EXPECT_EQ(now, SignedToken::MarkOf(accounts->DeviceId()));
  StartAnew();
  EXPECT_EQ(Mark(), now);
}

// A player at level 12, and her phone. The phone's requests go through `front` to the server.
struct Hazel {
  void Play(const std::function<void(Game&)>& body) {
    ::Play(
        {.data = data, .device = {.id = ServerAccounts::DeviceIdIn(data.Path())}, .adjust = ConnectTo(front.Address())},
        [&](Game& game) {
          GameSteps::GoHome(game);
          body(game);
        });
  }

  // Returns the level in the player's cloud save, or 0 if there is none.
  int LevelOf(const std::string& player) const {
    const std::string wallet = Concat("UserGameProgressData/", player, "/Data/GlobalData");
    const DocumentList found = server.OpenDatabase()->Read(DocumentSelection::Of(wallet), {});
    return found.documents.empty() ? 0 : found.documents[0]["Level"].Int();
  }

  // Deletes all accounts, as if the database had been restored from an older backup.
  void LoseAccounts() const {
    const auto store = server.OpenDatabase();
    for (const char* const place : {"Server/accounts/People", "Server/accounts/Names"})
      for (const Document& one : store->Read({place}, {})) store->Commit({.writes = {{WriteKind::Delete, one.path}}});
  }

  const TempFolder folder;
  const TrialServer server{folder.Path() / "documents.db"};
  const TrialServer other{folder.Path() / "other.db"};
  Front front{server};
  const DataFolder data = Player().Level(12).With("NotificationAllowedLevel", 99);
};

constexpr const char* kId = "UserUniqueIDForDataSave";

// Signs in on MiniLoginPopup, which opens by itself. Returns the id of the player that Hazel has afterwards.
std::string SignInOnTheCard(Hazel& hazel, int account) {
  std::string id;
  hazel.Play([&](Game& game) {
    game.UntilPopup("MiniLoginPopup", 60);
    EXPECT_EQ(game.Text("MiniLoginPopup/about"), Terms::Get("signin.ended"));
    EXPECT_FALSE(game.Find("MiniLoginPopup/saved") || game.Find("MiniLoginPopup/signOut"));
    game.Prefs().Set("Level", 13);
    SignIn::As(game, account);
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("MiniLoginPopup"));
    EXPECT_EQ(game.Prefs().GetInt("Level"), 13);
    // Play runs in a process of its own, so the id must be passed on in a file.
    std::ofstream(hazel.folder.Path() / "id") << game.Prefs().GetText(kId);
  });
  id = hazel.folder.Read("id");
  EXPECT_EQ(hazel.LevelOf(id), 13);
  return id;
}

TEST(OneServer, UnknownDevicesAreAskedToSignInAgain) {
  Hazel hazel;
  hazel.Play([](Game& game) { SignIn::As(game); });
  LoseSecretIn(hazel.data.Path());
  EXPECT_EQ(SignInOnTheCard(hazel, 0), "1");
  hazel.LoseAccounts();
  EXPECT_EQ(SignInOnTheCard(hazel, 1), "2");
}

TEST(OneServer, OnAWrongDatabaseForADayCostsNobodyHisAccount) {
  Hazel hazel;
  hazel.Play([](Game& game) { SignIn::As(game); });
  hazel.front.LeadTo(hazel.other);
  hazel.Play([](Game& game) {
    game.UntilPopup("MiniLoginPopup", 60);
    game.Tap("MiniLoginPopup/close");
    game.Prefs().Set("Level", 13);
    game.Advance(5);
  });
  hazel.front.LeadTo(hazel.server);
  hazel.Play([](Game& game) {
    game.Advance(10);
    EXPECT_FALSE(game.IsPopupOpen("MiniLoginPopup") || MyLoginManager::HasToSignIn());
  });
  EXPECT_EQ(hazel.LevelOf("1"), 13);
}

TEST(OneServer, AGuestWhomItKnowsNoMoreGoesOnAsANewPlayer) {
  Hazel hazel;
  hazel.Play([](Game& game) {
    SignIn::As(game);
    MyLoginManager::Instance->Sign_OutFromGoogle({});
    game.Until("she is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
  });
  LoseSecretIn(hazel.data.Path());
  hazel.Play([](Game& game) {
    game.Prefs().Set("Level", 13);
    game.Advance(10);
    EXPECT_FALSE(game.IsPopupOpen("MiniLoginPopup"));
    SignIn::As(game, 1);
  });
  EXPECT_EQ(hazel.LevelOf("1"), 12);
  EXPECT_EQ(hazel.LevelOf("2"), 13);
}

TEST(OneServer, LetsAPhoneInWhoseClockIsHoursAhead) {
  const TempFolder folder;
  const TrialServer server(folder.Path() / "documents.db");
  const Front front(server, 5 * 3600);
  Play({.data = Player().Level(12), .adjust = ConnectTo(front.Address())}, [](Game& game) {
    GameSteps::GoHome(game);
    SignIn::As(game);
  });
}

}  // namespace
