#include <fstream>

#include "engine/bundles/BundleCache.h"
#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/files/Crypto.h"
#include "engine/files/UserFiles.h"
#include "tests/game/startup/delivery/Delivery.h"
#include "tests/host/FarGames.h"
#include "tools/host/trial/SideProgram.h"

namespace {

namespace fs = std::filesystem;

constexpr char kRoom[] = "makeoverepisode4";
constexpr char kPack[] = "levels_81-100.standard";

// A server with a folder of its own, into which the operator copies new bundles.
class Site {
 public:
  Site() {
    const fs::path game = Setup::ProjectFolder();
    create_directories(program.parent_path());
    create_directories(folder.Path() / "content");
    for (const fs::directory_entry& part : fs::directory_iterator(game / "content")) {
      if (part.path().filename() != "community")
        create_symlink(part, folder.Path() / "content" / part.path().filename());
    }
    copy(game / "content/community", folder.Path() / "content/community", fs::copy_options::recursive);
    create_directory_symlink(game / "build/content", folder.Path() / "build/content");
    copy(game / "build/server", folder.Path() / "build/server", fs::copy_options::recursive);
    copy_file(fs::read_symlink("/proc/self/exe").parent_path() / "manor-serve", program);
    process.emplace(std::vector<std::string>{program, "--database", database, "--port", "0"});
    address = process->ReadLine();
  }

  const std::string& Address() const { return address; }

  // Returns the length and the digest of the bundle that is served now. HeldSumOf returns the same for a game's copy.
  std::string SumOf(const std::string& bundle) const { return folder.Read(served + bundle + ".sum"); }
  // Makes a new version of a bundle, by adding a comment at the end of the archive.
  void Renew(const std::string& bundle) const {
    std::string archive = folder.Read(served + bundle);
    archive.replace(archive.size() - 2, 2, std::string("\x03\0new", 5));
    folder.Write(served + bundle, archive);
    folder.Write(served + bundle + ".sum", Concat(archive.size(), " ", Crypto::Hex(Crypto::Sha256(archive))));
  }
  void RaiseAllVersions() const {
    const std::string text = folder.Read(versions);
    folder.Write(versions, Strings::Replace(text, R"(Version\":)", R"(Version\":9)"));
  }
  std::string Operate(const std::string& task, const std::string& what) const {
    return SideProgram({program, "--database", database, task, what}).ReadAll();
  }
  void AnnounceAll() const { EXPECT_EQ(Operate("--write", folder.Path() / versions), "2 written\n"); }
  std::string AnnouncedRooms() const {
    return EmbeddedDocuments(database, DocumentRules(), Sqlite::Flush::Never).Find("AssetBundle/MapBundle")["4"].Text();
  }

  const TempFolder folder;
  const std::string served = "build/server/tandrel/tilvessa/android/";
  const std::string versions = "content/community/bundle-versions.json";

 private:
  const fs::path program = folder.Path() / "build/release/manor-serve";
  const std::string database = folder.Path() / "documents.db";
  std::optional<SideProgram> process;
  std::string address;
};

void PlayOn(const Site& site, const DataFolder& data, const std::function<void(Game&)>& body, bool isOnline = true) {
  Play({.data = data, .realEvents = true, .adjust = FarGames::ConnectTo(site.Address())}, [&](Game& game) {
    StandIns::AnswerAlways("Permissions.Request", "deny");
    game.Web().Forward("https://content.test/", site.Address());
    game.SetOnline(isOnline);
    GameSteps::GoHome(game);
    body(game);
  });
}

std::string HeldSumOf(const std::string& bundle) {
  const std::optional<BundleSum> sum = BundleCache::EntrySum(bundle);
  return sum ? Concat(sum->length, " ", sum->digest) : "";
}

TEST(ServerBundles, ANewVersionReachesInstalledGamesAndUntilThenTheOldOneServes) {
  const Site site;
  const DataFolder data = Player().Level(3);
  const std::string oldRoom(Strings::Trim(site.SumOf(kRoom)));
  const auto expectOldRoom = [&] {
    EXPECT_EQ(HeldSumOf(kRoom), oldRoom);
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4));
  };
  PlayOn(site, data, [&](Game& game) {
    DownloadArea(game, 4);
    Download(game, 81, DownloadStringType::MansionLevelsString);
    game.Prefs().Set("ActiveAreaNo", 4);
    expectOldRoom();
    // The operator has copied only a part of the new room.
    site.Renew(kRoom);
    site.Renew(kPack);
    fs::resize_file(site.folder.Path() / (site.served + kRoom), 5'000'000);
    site.RaiseAllVersions();
    const std::string announced = site.AnnouncedRooms();
    site.Operate("--reset-password", "nobody");
    EXPECT_EQ(site.AnnouncedRooms(), announced);
    site.AnnounceAll();
    game.UntilShows(kNoInternet);
    UntilClosed(game);
    expectOldRoom();
  });

  fs::copy_file(Setup::ProjectFolder() / (site.served + kRoom), site.folder.Path() / (site.served + kRoom),
                fs::copy_options::overwrite_existing);
  site.Renew(kRoom);
  PlayOn(site, data, [&](Game& game) {
    game.UntilShows("Update the room");
    game.Advance(0.5);
    game.Kill();
  });
  PlayOn(site, data, [&](Game&) { expectOldRoom(); }, false);
  PlayOn(site, data, [&](Game& game) {
    game.UntilShows("Update the room");
    game.UntilScene("WelcomeScene");
    GameSteps::PassStartScreen(game);
    game.Advance(1);
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4));
    for (const char* const bundle : {kRoom, kPack}) EXPECT_EQ(HeldSumOf(bundle), site.SumOf(bundle)) << bundle;
  });
}

}  // namespace
