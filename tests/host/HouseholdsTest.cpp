#include <gmock/gmock.h>

#include <semaphore>

#include "engine/cloud/EmbeddedDocuments.h"
#include "engine/files/TempFolder.h"
#include "tools/host/Allowances.h"
#include "tools/host/Holdings.h"
#include "tools/host/StoreWorkers.h"

// One telephone and its network: what it can take of what all there share.
namespace {

constexpr const char* kNetwork = "2001:db8:7::";
constexpr const char* kHome = "2001:db8:7:1200::";
constexpr const char* kNextDoor = "2001:db8:7:ff00::";

Asker Player(const std::string& name, const char* household, const char* address = kNetwork) {
  return {.address = address, .household = household, .player = name};
}
Asker Stranger(const std::string& device, const char* household, const char* address = kNetwork) {
  return {.address = address, .household = household, .says = device};
}

TEST(Households, TakeTurnsAndSoDoThoseInThem) {
  const TempFolder folder;
  std::string done;
  std::binary_semaphore hasBegun(0);
  std::binary_semaphore mayGoOn(0);
  std::counting_semaphore isOver(0);
  const auto makeStore = [&] {
    return std::make_unique<EmbeddedDocuments>(folder.Path() / "documents.db", DocumentRules(), Sqlite::Flush::Never);
  };
  StoreWorkers<char> workers(1, 1, makeStore, [&](DocumentStore&, std::vector<char>& jobs) {
    done += jobs.front();
    if (done.size() == 1) {
      hasBegun.release();
      mayGoOn.acquire();
    }
    if (jobs.front() == '.') isOver.release();
  });
  workers.Add('!', Player("first", "", "192.0.2.1"));
  hasBegun.acquire();
  const std::tuple<const char*, Asker> waiting[] = {
      // One player, many players, and many who only ask for a pass.
      {"aaaa", Player("a", kHome)},
      {"b", Player("b", kHome)},
      {"c", Player("c", kHome)},
      {"n", Player("n", kNextDoor)},
      {"ssss", Stranger("s", "", "192.0.2.7")},
      {"t", Stranger("t", "", "192.0.2.7")},
  };
  for (const auto& [jobs, asker] : waiting) {
    for (const char job : std::string_view(jobs)) workers.Add(job, asker);
  }
  mayGoOn.release();
  for (int i = 0; i < 7; ++i) workers.Add('.', Player("last", "", "192.0.2.9"));
  for (int i = 0; i < 7; ++i) isOver.acquire();
  std::erase(done, '.');
  EXPECT_EQ(done, "!asntbscsasaa");
}

TEST(Households, LeaveTheirNetworkMostOfWhatItHas) {
  Holdings places(1000, 80);
  std::vector<std::shared_ptr<const void>> held;
  while (auto place = places.Take(kNetwork, kHome)) held.push_back(std::move(place));
  EXPECT_EQ(held.size(), 10u);
  EXPECT_TRUE(places.Take(kNetwork, kNextDoor, 50));
  held.pop_back();
  EXPECT_TRUE(places.Take(kNetwork, kHome));

  // Each player may have 60 at once, of which 3 are never refused.
  SharedAllowances news(0.1, 80. / 600, 600);
  for (int i = 0; i < 400; ++i) news.Take(Player(Concat("phone ", i / 4), kHome), 1);
  for (int i = 0; i < 10; ++i) EXPECT_EQ(news.Take(Player("neighbour", kNextDoor), 1), 0) << i;
}

}  // namespace
