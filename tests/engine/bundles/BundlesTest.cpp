#include "engine/bundles/Bundles.h"

#include <gmock/gmock.h>

#include "engine/files/ContentFiles.h"
#include "engine/files/Crypto.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/web/FakeWeb.h"
#include "tests/support/EngineTest.h"
#include "tests/support/Zip.h"
#include "tools/server/ContentServer.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

const std::string kServer = "https://content.test/";
const std::string kAddress = kServer + "bundles/Episode4";
const std::string kManifest = R"({ "name": "episode4", "version": 8 })";

std::string Archive(const std::string& story) {
  return Zip({{"bundle.json", kManifest}, {"story.txt", story}, {"templates/Map/Kitchen.json", "{}"}});
}

class BundlesTest : public EngineTest, public Tracked {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    Publish(Archive("first"));
    Serve();
  }

  void Serve() { FakeWeb::Current().Serve(kServer, served.Path()); }

  void Publish(const std::string& archive) {
    served.Write("bundles/Episode4", archive);
    served.Write("bundles/Episode4.sum", Concat(archive.size(), " ", Crypto::Hex(Crypto::Sha256(archive)), "\n"));
  }

  Ref<Bundle> Await(const Promise<Ref<Bundle>>& promise) {
    promise.Catch(this, [this](const std::string& why) { reason = why; });
    for (int frame = 0; frame < 600 && promise.IsPending(); ++frame) Step();
    EXPECT_FALSE(promise.IsPending());
    return promise.IsResolved() ? *promise.Value() : nullptr;
  }

  Ref<Bundle> Open(int version = 8) { return Await(Bundles::Open(kAddress, version)); }
  static std::vector<std::string> CachedFiles() { return UserFiles::List("bundles/episode4"); }

  TempFolder served;
  std::string reason;
};

TEST_F(BundlesTest, ADownloadIsSharedCachedAndOpensAgainWithoutANetwork) {
  FakeWeb::Current().SetDelay(0.5f);
  std::vector<float> shares;
  const auto first = Bundles::Open(kAddress, 8, {this, [&](float share) { shares.push_back(share); }});
  const Ref<Bundle> bundle = Open();
  ASSERT_TRUE(bundle);
  EXPECT_EQ(Await(first), bundle);
  EXPECT_EQ(Open(), bundle);
  EXPECT_THAT(FakeWeb::Current().Requested(), SizeIs(2));
  EXPECT_TRUE(shares.size() > 10 && std::ranges::is_sorted(shares) && shares.back() == 1);

  Restart();
  EXPECT_TRUE(Bundles::IsCached("episode4", 8));
  EXPECT_FALSE(Bundles::IsCached(kAddress, 9));
  EXPECT_EQ(Open()->Read("story.txt"), "first");
}

TEST_F(BundlesTest, ItsFilesAreThereWhileItIsOpenAndWhatWasTakenStays) {
  const Ref<Bundle> bundle = Open();
  EXPECT_EQ(ContentFiles::Read("story.txt"), "first");
  const Ref<GameObject> kitchen = bundle->Spawn("kitchen");
  EXPECT_FALSE(bundle->Spawn("chen"));
  bundle->Close();
  Step();
  EXPECT_FALSE(bundle);
  EXPECT_FALSE(ContentFiles::Exists("story.txt"));
  EXPECT_TRUE(kitchen);
}

TEST_F(BundlesTest, OnlyAWholeArchiveEntersTheCache) {
  const auto disturb = [](const char* pattern, Trouble trouble) {
    return [=] { FakeWeb::Current().Disturb(pattern, trouble); };
  };
  const std::pair<std::function<void()>, const char*> cases[] = {
      {disturb("*4", {.broken = true}), "damaged"},
      {disturb("*4", {.cutOff = true}), "cut off"},
      {disturb("*4", {.refused = 503}), "503"},
      {disturb("*.sum", {.broken = true}), "sum"},
      {[&] { served.Write("bundles/Episode4", Archive("other")); }, "damaged"},
      {[&] { Publish("no archive"); }, "no bundle"},
      {[&] { Publish(Zip({{"story.txt", "no manifest"}})); }, "no bundle"},
      {[&] { Publish(Zip({{"bundle.json", kManifest}, {"../outside", "x"}})); }, "no bundle"},
      {[] { UserFiles::PretendFreeSpace(10); }, "no room"},
  };
  for (const auto& [spoil, why] : cases) {
    Publish(Archive("first"));
    FakeWeb::Current().Calm();
    spoil();
    EXPECT_FALSE(Open()) << why;
    EXPECT_THAT(reason, HasSubstr(why));
    EXPECT_THAT(CachedFiles(), SizeIs(0)) << why;
    EXPECT_EQ(Bundles::DiskBytesNeeded(kAddress), why == std::string("no room") ? Archive("first").size() : 0);
  }
}

TEST_F(BundlesTest, ANewVersionReplacesTheOldOneOnlyWhenItHasArrived) {
  const Ref<Bundle> bundle = Open();
  Publish(Archive("second"));
  FakeWeb::Current().Disturb("*4", {.cutOff = true, .times = 1});
  EXPECT_FALSE(Open(9));
  EXPECT_TRUE(Bundles::IsCached(kAddress, 8));
  EXPECT_EQ(bundle->Read("story.txt"), "first");

  const auto nine = Bundles::Open(kAddress, 9);
  EXPECT_EQ(Open(10), bundle);
  EXPECT_TRUE(nine.IsResolved());
  EXPECT_EQ(ContentFiles::Read("story.txt"), "second");
  EXPECT_TRUE(Bundles::IsCached(kAddress, 10));
  EXPECT_THAT(CachedFiles(), SizeIs(2));
}

TEST_F(BundlesTest, AClearedBundleWorksOnAndIsDownloadedAnew) {
  const Ref<Bundle> bundle = Open();
  Bundles::ClearAll();
  EXPECT_FALSE(Bundles::IsCached(kAddress, 8));
  EXPECT_EQ(bundle->Read("story.txt"), "first");
  Publish(Archive("second"));
  EXPECT_EQ(Open()->Read("story.txt"), "second");
  Bundles::Clear("EPISODE4");
  bundle->Close();
  EXPECT_THAT(CachedFiles(), SizeIs(0));
}

TEST_F(BundlesTest, AnOutdatedBundleServesUntilTheNewOneHasCome) {
  Open();
  const auto read = ContentFiles::ReaderOf("story.txt");
  Bundles::Outdate("Episode4");
  Publish(Archive("second"));
  FakeWeb::Current().Disturb("*4", {.cutOff = true, .times = 1});
  EXPECT_FALSE(Open());
  EXPECT_TRUE(Bundles::IsCached(kAddress, 8) && Bundles::IsOutdated(kAddress));
  EXPECT_EQ(Bundles::OpenCached(kAddress, 8)->Read("story.txt"), "first");

  EXPECT_EQ(Open()->Read("story.txt"), "second");
  EXPECT_FALSE(Bundles::IsOutdated(kAddress));
  EXPECT_EQ(read(), "first") << "who still draws the old one needs its file";
}

TEST_F(BundlesTest, ACachedArchiveThatHasRottedIsToldOfOnceAndDownloadedAgain) {
  const std::filesystem::path archive = Open()->ArchivePath();
  const std::string garbage(Archive("first").size(), 'x');
  for (const std::string& rotten : {Archive("wrong"), garbage}) {
    Restart();
    Serve();
    data.Write(archive.string(), rotten);
    std::vector<std::string> told;
    Bundles::OnDamaged.Add(this, [&](const std::string& name) { told.push_back(name); });
    for (int time = 0; time < 2; ++time) EXPECT_EQ(bool(Bundles::OpenCached("episode4", 8)), rotten != garbage);
    Step();
    EXPECT_THAT(told, ElementsAre("episode4"));
    EXPECT_EQ(Open()->Read("story.txt"), "first");
    Bundles::OnDamaged.RemoveAll(this);
  }
}

TEST_F(BundlesTest, ComesFromTheContentServerAndFromAFile) {
  const ContentServer server(served.Path());
  ASSERT_TRUE(Await(Bundles::Open(server.Address() + "bundles/Episode4", 1)));
  Bundles::Close("episode4");
  EXPECT_EQ(Bundles::OpenFile(served.Path() / "bundles/Episode4")->Version(), 8);
  EXPECT_FALSE(Bundles::OpenFile("missing"));
}

}  // namespace
