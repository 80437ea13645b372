#include <gmock/gmock.h>

#include <thread>

#include "engine/bundles/Bundles.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"
#include "engine/web/FakeWeb.h"
#include "tests/engine/draw/DrawTest.h"
#include "tools/server/ContentServer.h"

namespace {

constexpr std::string_view kServer = "https://content.test/";
constexpr std::string_view kBundledSprite = "choice/winter-garden-floor-a";

// Runs the engine with worker threads, as the game in a window does. Most other tests run without them.
class WorkerThreadsTest : public DrawTest {
 protected:
  WorkerThreadsTest() { setup.workers = true; }

  void StepUntil(const std::function<bool()>& holds) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!holds()) {
      if (std::chrono::steady_clock::now() > limit) throw std::runtime_error("waited in vain");
      Step();
      std::this_thread::yield();
    }
  }

  template <class T>
  T Await(const Promise<T>& promise) {
    StepUntil([&] { return !promise.IsPending(); });
    return promise.IsResolved() ? *promise.Value() : T();
  }

  // Downloads the bundle of episode 4, which the content build has made. Returns null if there is none.
  Ref<Bundle> DownloadBundle() {
    const std::filesystem::path folder = ContentServer::GameFolder();
    FakeWeb::Current().Serve(std::string(kServer), folder);
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (file.path().filename() != "makeoverepisode4") continue;
      return Await(Bundles::Open(Concat(kServer, file.path().lexically_relative(folder).string()), 8));
    }
    return nullptr;
  }

  void ExpectTheSunflowerIsDrawn(SpritePtr sprite) {
    Square("fruit").SetSprite(std::move(sprite));
    const Color middle = At({0, 0});
    EXPECT_GT(middle.r, middle.b + 0.3f) << middle.ToText();
  }
};

TEST_F(WorkerThreadsTest, ASpriteOfABundleIsDecodedByAWorkerAndOutlivesTheBundle) {
  ASSERT_TRUE(Screen::Start());
  EXPECT_FALSE(Assets::Load<Sprite>(kBundledSprite));
  const Ref<Bundle> bundle = DownloadBundle();
  ASSERT_TRUE(bundle);
  const auto first = Assets::LoadLater<Sprite>(kBundledSprite);
  const SpritePtr sprite = Await(Assets::LoadLater<Sprite>(kBundledSprite));
  ASSERT_TRUE(sprite);
  EXPECT_EQ(Await(first), sprite);
  bundle->Close();
  Step();
  ExpectTheSunflowerIsDrawn(sprite);
  EXPECT_FALSE(Assets::Load<Sprite>(kBundledSprite));
}

TEST_F(WorkerThreadsTest, ASpriteIsFirstDrawnAfterItsBundleWasClosed) {
  const Ref<Bundle> bundle = DownloadBundle();
  ASSERT_TRUE(bundle);
  const SpritePtr sprite = Assets::Load<Sprite>(kBundledSprite);
  bundle->Close();
  Step();
  Assets::FreeUnused();
  ExpectTheSunflowerIsDrawn(sprite);
}

TEST_F(WorkerThreadsTest, ABundleOfWhichNothingCanBeDrawnIsToldOf) {
  const Ref<Bundle> bundle = DownloadBundle();
  ASSERT_TRUE(bundle);
  const SpritePtr sprite = Assets::Load<Sprite>(kBundledSprite);
  const std::filesystem::path archive = bundle->ArchivePath();
  data.Write(archive.string(), std::string(std::filesystem::file_size(archive), 'x'));
  std::string told;
  Bundles::OnDamaged.Add(&*bundle, [&](const std::string& name) { told = name; });
  Square("fruit").SetSprite(sprite);
  At({0, 0});
  StepUntil([&] { return !told.empty(); });
  EXPECT_EQ(told, "makeoverepisode4");
  EXPECT_THAT(Fault::Take(), testing::SizeIs(1));
}

TEST_F(WorkerThreadsTest, ALargeSceneIsBuiltOverFramesAndWaitsWhileItIsHeld) {
  WriteContent("scenes/Big.json", R"({ "children": [ { "repeat": 100, "name": "row{i}", "children": [
    { "repeat": 900, "name": "n{i}" } ] } ] })");
  const SceneLoad load = Scenes::Load("Big");
  load.HoldActivation();
  std::vector<float> shares;
  StepUntil([&] { return shares.emplace_back(load.Progress()) >= SceneLoad::kBuilt; });
  EXPECT_GT(shares.size(), 2);
  EXPECT_TRUE(std::ranges::is_sorted(shares)) << testing::PrintToString(shares);
  EXPECT_FALSE(Scenes::Find("row0"));
  load.AllowActivation();
  StepUntil([&] { return load.IsDone(); });
  EXPECT_EQ(Scenes::Active().Roots().size(), 100);
}

TEST_F(WorkerThreadsTest, OfTwoWritesOfOneFileTheLaterStays) {
  const std::string slow(8 << 20, 'x');
  int written = 0;
  const auto count = [&](bool worked) { written += worked; };
  UserFiles::WriteLater("a.txt", slow, count);
  UserFiles::WriteLater("a.txt", "later", count);
  UserFiles::WriteLater("b.txt", slow, count);
  UserFiles::Write("b.txt", "later");
  StepUntil([] { return !Workers::IsBusy(); });
  EXPECT_EQ(written, 3);
  EXPECT_TRUE(UserFiles::Read("a.txt") == "later");
  EXPECT_TRUE(UserFiles::Read("b.txt") == "later");
}

}  // namespace
