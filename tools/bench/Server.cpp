#include <sys/resource.h>

#include <algorithm>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/cloud/ServerConnection.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/TeamChat.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/host/Postgres.h"
#include "tools/host/trial/TrialHosts.h"
#include "tools/host/trial/TrialNginx.h"

namespace {

using namespace std::chrono_literals;
using Time = std::chrono::steady_clock;

constexpr int kPlayers = 500;
constexpr int kTeamSize = 25;
// In this time each player writes one chat message and saves one level. People do that far less often.
constexpr auto kRound = 10s;
constexpr int kFollowers = 1000;
constexpr int kChanges = 20;
constexpr int kSettling = 2;
constexpr int kWriters = 64;
// The part of the cloud save, and the field in it, that players and pgbench count up in MeasureCommits.
constexpr char kCounted[] = "GameOtherIntData";
constexpr char kCounter[] = "IsSeasonPassPurchased";

int64_t Microseconds() { return Time::now().time_since_epoch() / 1us; }
std::string NameOfPlayer(int number) { return Concat(1000 + number); }
std::string CopyOf(const std::string& player, std::string_view part) {
  return Concat("UserGameProgressData/", player, "/Data/", part);
}

// A player who follows the team's chat, writes one message and saves after one level.
class ChattingPlayer {
 public:
  ChattingPlayer(const TrialServer& server, int number)
      : name(NameOfPlayer(number)),
        team(Concat(5000 + number / kTeamSize)),
        chat{DeedPaths::TeamChat(team)},
        line(Announcing(server.ConnectionOf(name))) {
    hasFailed = server.Enrol(name, team) != CloudResult::Done;
    line.TakeChanged({chat.collection});
    cursor = line.ReadNews(chat, name, "").cursor;
  }

  void Play(Time::time_point chatAt, Time::time_point saveAt, Time::time_point end) {
    const auto write = [this] {
      DeedCall say = TeamChat::Say(team, MessageType::ChatType, Concat(Microseconds()));
      say.player = name;
      hasFailed |= !line.Perform(say).IsDone();
    };
    const auto save = [this] {
      const std::string state(4000, 's');
      Commit(
          {{WriteKind::Merge, CopyOf(name, "GlobalData"), {{"Level", FieldValue::Increment(1)}, {"GivenOnce", state}}},
           {WriteKind::Merge, CopyOf(name, "MapData"), {{"MapArea_1", state}}}});
    };
    ListenUntil(std::min(chatAt, saveAt));
    chatAt < saveAt ? write() : save();
    ListenUntil(std::max(chatAt, saveAt));
    chatAt < saveAt ? save() : write();
    ListenUntil(end);
  }

  // How long the others' messages took to arrive, in milliseconds, by sender.
  std::map<std::string, double> delays;
  bool hasFailed = false;

 private:
  HostedDocuments::Options Announcing(HostedDocuments::Options options) {
    options.onChanged = [this] {
      const std::scoped_lock lock(mutex);
      hasNews = true;
      wake.notify_one();
    };
    return options;
  }

  void Commit(std::vector<DocumentWrite> writes) {
    hasFailed |= line.Commit({std::move(writes), {}, name}) != CloudResult::Done;
  }

  void ListenUntil(Time::time_point moment) {
    std::unique_lock lock(mutex);
    while (wake.wait_until(lock, moment, [this] { return std::exchange(hasNews, false); })) {
      lock.unlock();
      if (!line.TakeChanged({chat.collection}).empty()) Hear(line.ReadNews(chat, name, cursor));
      lock.lock();
    }
  }

  void Hear(const DocumentNews& news) {
    hasFailed |= !news.IsFound();
    cursor = news.cursor;
    for (const Document& message : news.fitting) {
      if (message.Id() == name) continue;
      const std::string text = message.GetFields().begin()->second.Text();
      delays.emplace(message.Id(), double(Microseconds() - std::stoll(text.substr(text.find(':') + 1))) / 1000);
    }
  }

  const std::string name;
  const std::string team;
  const DocumentSelection chat;
  std::string cursor;
  std::mutex mutex;
  std::condition_variable wake;
  bool hasNews = false;
  HostedDocuments line;
};

Figure MeasureChat(std::span<const TrialServer> servers) {
  std::deque<ChattingPlayer> players;
  for (int i = 0; i < kPlayers; ++i) players.emplace_back(servers[i % servers.size()], i);
  std::mt19937 chance(1);
  const Time::time_point start = Time::now() + 1s;
  const auto sometime = [&] { return start + 1ms * (chance() % (kRound / 1ms)); };
  {
    std::vector<std::jthread> threads;
    for (ChattingPlayer& player : players)
      threads.emplace_back(&ChattingPlayer::Play, &player, sometime(), sometime(), start + kRound + 1s);
  }
  std::vector<double> delays;
  for (const ChattingPlayer& player : players) {
    for (const auto& [sender, delay] : player.delays) delays.push_back(delay);
  }
  Figure figure{.name = "a chat line to its team, 99th percentile", .limit = 100, .unit = "ms"};
  const auto failed = std::ranges::count_if(players, &ChattingPlayer::hasFailed);
  const size_t missing = kPlayers * (kTeamSize - 1) - delays.size();
  if (missing + size_t(failed) > 0) {
    figure.note = Concat(failed, " players could not write, ", missing, " lines did not arrive");
    return figure;
  }
  std::ranges::sort(delays);
  figure.value = delays[delays.size() * 99 / 100];
  figure.note = Concat(kPlayers, " players on two servers; median ", Rounded(delays[delays.size() / 2]), " ms");
  return figure;
}

// A thousand players who all follow the global chat. Each has a thread that waits for changes, and a few more threads
// read the changes for all players.
class Crowd {
 public:
  explicit Crowd(std::span<const TrialServer> servers) {
    for (int i = 0; i < kFollowers; ++i) {
      HostedDocuments::Options options = servers[i % servers.size()].ConnectionOf(NameOfPlayer(i));
      options.onChanged = [this, i] { Call(i); };
      followers.emplace_back(std::move(options));
    }
    for (int i = 0; i < kFollowers; ++i) Call(i);
    for (int i = 0; i < kReaders; ++i) readers.emplace_back(std::bind_front(&Crowd::Read, this));
  }
  ~Crowd() {
    readers.clear();
    followers.clear();
  }

  // Waits until all players have received this many changes. Returns false if some of them have not after 30 s.
  bool Await(int changes) {
    std::unique_lock lock(mutex);
    return heard.wait_for(lock, 30s, [&] { return told == int64_t(changes) * kFollowers; });
  }

 private:
  static constexpr int kReaders = 16;
  struct Follower {
    explicit Follower(HostedDocuments::Options options) : line(std::move(options)) {}
    HostedDocuments line;
    std::mutex mutex;
    std::string cursor;
    std::map<std::string, int64_t> versions;
  };

  void Call(int follower) {
    const std::scoped_lock lock(mutex);
    called.push_back(follower);
    wake.notify_one();
  }

  void Read(const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    while (wake.wait(lock, stop, [this] { return !called.empty(); })) {
      Follower& follower = followers[called.front()];
      called.pop_front();
      lock.unlock();
      const int count = Hear(follower);
      lock.lock();
      told += count;
      heard.notify_all();
    }
  }

  static int Hear(Follower& follower) {
    const std::scoped_lock lock(follower.mutex);
    if (follower.line.TakeChanged({DeedPaths::WorldChat()}).empty()) return 0;
    const DocumentNews news = follower.line.ReadNews({DeedPaths::WorldChat()}, "", follower.cursor);
    if (!news.IsFound()) return 0;
    follower.cursor = news.cursor;
    int count = 0;
    for (const Document& sender : news.fitting)
      count += std::exchange(follower.versions[sender.path], sender.version) != sender.version;
    return count;
  }

  std::deque<Follower> followers;
  std::mutex mutex;
  std::condition_variable_any wake;
  std::condition_variable_any heard;
  std::deque<int> called;
  int64_t told = 0;
  std::vector<std::jthread> readers;
};

// Counts the database queries that a server needs for one change that all players hear of. Two kinds of queries have
// nothing to do with the players, and are left out. A server looks for changes a hundred times a second. Each of its
// threads also begins with an empty commit, some seconds after the start; this query names `receipts`.
Figure MeasureQueries() {
  Figure figure{.name = "queries of a server for a change heard by all", .limit = 3};
  const TrialPostgres postgres(false, {"-c", "shared_preload_libraries=pg_stat_statements"});
  const TrialServer servers[] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  Postgres database(postgres.Address());
  database.Connect();
  database.Ask("CREATE EXTENSION pg_stat_statements");
  const auto write = [&](int number) {
    database.Ask(
        "INSERT INTO documents VALUES ($1, 'bench', pg_current_xact_id(), jsonb_build_object($2::text, 'Hello')) "
        "ON CONFLICT (collection, id) DO UPDATE SET version = excluded.version, fields = excluded.fields",
        {DeedPaths::WorldChat(), Concat(number)});
  };
  database.Ask("DELETE FROM documents WHERE collection = $1", {DeedPaths::WorldChat()});
  Crowd crowd(servers);
  Time::time_point start;
  for (int i = 0; i < kSettling + kChanges; ++i) {
    // Count only from here on. Players who have just connected read the first changes with queries of their own.
    if (i == kSettling) {
      database.Ask("SELECT pg_stat_statements_reset()");
      start = Time::now();
    }
    write(i);
    if (crowd.Await(i + 1)) continue;
    figure.note = "a change did not arrive";
    return figure;
  }
  const double seconds = std::chrono::duration<double>(Time::now() - start).count();
  std::this_thread::sleep_for(100ms);
  const Postgres::Rows rows = database.Ask(
      "SELECT coalesce(sum(calls), 0)::bigint FROM pg_stat_statements "
      "WHERE query LIKE '%FROM%documents%' AND query NOT LIKE 'INSERT%' AND query NOT LIKE '%|| id FROM%' AND "
      "query NOT LIKE '%FROM receipts%'");
  figure.value = double(rows.Integer(0, 0)) / kChanges / std::size(servers);
  figure.note = Concat(kFollowers, " players on two servers; all have heard it after ",
                       Rounded(seconds * 1000 / kChanges), " ms");
  return figure;
}

CloudResult Save(HostedDocuments& line, int player, std::map<std::string_view, Fields> parts) {
  DocumentCommit commit{.user = NameOfPlayer(player)};
  for (auto& [part, fields] : parts)
    commit.writes.push_back({WriteKind::Merge, CopyOf(NameOfPlayer(player), part), std::move(fields)});
  return line.Commit(commit).value_or(CloudResult::Failed);
}

// Counts the requests that it takes to read the public records of a player's 200 friends, as after each start of the
// game. Each request costs the network's delay.
Figure MeasureFriends(const TrialServer& server) {
  constexpr int kFriends = 200;
  HostedDocuments line(server.ConnectionOf(NameOfPlayer(0)));
  std::vector<NewsQuestion> friends;
  for (int i = 1; i <= kFriends; ++i)
    friends.push_back({DocumentSelection::Of(DeedPaths::Player(NameOfPlayer(i))), ""});
  Figure figure{.name = "requests to read 200 friends", .limit = 10};
  int requests = 0;
  for (; !friends.empty(); ++requests) {
    const std::vector<DocumentNews> news = line.ReadManyNews(friends, NameOfPlayer(0));
    if (!std::ranges::all_of(news, &DocumentNews::IsFound)) {
      figure.note = "a friend could not be read";
      return figure;
    }
    friends.erase(friends.begin(), friends.begin() + ptrdiff_t(news.size()));
  }
  figure.value = requests;
  return figure;
}

// Players who keep a server busy while another player's saves are measured. Each one sends the next request as soon as
// the last one is answered.
class Neighbours {
 public:
  using Ask = std::function<CloudResult(HostedDocuments& line, int player)>;

  Neighbours(const TrialServer& server, int first, int count, const Ask& ask) {
    for (int i = first; i < first + count; ++i) {
      threads.emplace_back([=, this, options = server.ConnectionOf(NameOfPlayer(i))](const std::stop_token& stop) {
        HostedDocuments line(options);
        while (!stop.stop_requested()) (ask(line, i) == CloudResult::Done ? done : failed)++;
      });
    }
  }

  std::atomic<int> done = 0;
  std::atomic<int> failed = 0;

 private:
  std::vector<std::jthread> threads;
};

void MeasureSaves(const TrialServer& server, Figure& figure) {
  constexpr int kSaves = 50;
  HostedDocuments line(server.ConnectionOf(NameOfPlayer(0)));
  std::vector<double> delays;
  for (int i = 0; i < kSaves; ++i) {
    std::this_thread::sleep_for(100ms);
    const int64_t start = Microseconds();
    if (Save(line, 0, {{"GlobalData", {{"Level", i}, {"GivenOnce", std::string(10'000, 'g')}}}}) != CloudResult::Done) {
      figure.note = "a save failed";
      return;
    }
    delays.push_back(double(Microseconds() - start) / 1000);
  }
  std::ranges::sort(delays);
  figure.value = delays[delays.size() * 95 / 100];
  figure.note = Concat("median ", Rounded(delays[delays.size() / 2]), " ms; ");
}

// Measures saves while 40 other players save 200 KB each, again and again.
Figure MeasureNeighbours(const TrialServer& server) {
  constexpr int kOthers = 40;
  Fields areas;
  for (int area = 1; area <= 100; ++area) areas[Concat("MapArea_", area)] = std::string(2000, 'a');
  const Neighbours others(server, 1, kOthers,
                          [&](HostedDocuments& line, int player) { return Save(line, player, {{"MapData", areas}}); });
  Figure figure{.name = "a save beside others' endless large ones, 95th percentile", .limit = 150, .unit = "ms"};
  MeasureSaves(server, figure);
  figure.note += Concat(kOthers, " others saved ", int(others.done), " times");
  return figure;
}

// Returns the largest save that the database's rules allow, in as many fields as possible.
std::map<std::string_view, Fields> LargestSave(char letter) {
  std::map<std::string_view, Fields> parts;
  const auto fill = [&](const char* part, std::string_view name, int count, size_t size) {
    for (int i = 1; i <= count; ++i)
      parts[part][Strings::Replace(std::string(name), "#", Concat(i))] = std::string(size, letter);
  };
  fill("MapData", "MapArea_#", 61, 4000);
  fill("GameChoiceScrollData", "ScrollData_E_1_T_#", 8000, 1);
  fill("GameMainTaskUnlocksData", "MainTaskUnlocks_E_#_MainTaskUnlocks", 4900, 1);
  fill("GameOtherStringData", "GameOtherStringDataPrefixLiveEvent_#", 8, 30'000);
  parts["GlobalData"] = {{"Purses", std::string(60'000, letter)}, {"GivenOnce", std::string(60'000, letter)}};
  parts["GameModelData"] = {{"GameModelDataGameDataModelKey", std::string(60'000, letter)}};
  return parts;
}

// Measures saves during a flood. One address sends requests through nginx, which refuses some of them. Twelve other
// players, who don't come through nginx, send the largest saves meanwhile.
Figure MeasureFlood(const TrialServer& server) {
  constexpr int kFlood = 100;
  constexpr int kSavers = 12;
  // The first number of the players who send the largest saves. MeasureNeighbours and the flood use smaller numbers.
  constexpr int kFirst = 100;
  constexpr int kRefused = 429;
  const TrialNginx nginx({server.Address()});
  std::atomic<int> refused = 0;
  std::atomic<int> answered = 0;
  std::vector<std::jthread> flood;
  for (int i = 0; i < kFlood; ++i) {
    const std::string pass = server.SessionTokenOf(NameOfPlayer(i), INT64_MAX);
    flood.emplace_back([&, pass](const std::stop_token& stop) {
      ServerConnection line(nginx.Address());
      const char* const question =
          R"({"place": "FBLeaderBoardNew/LeaderBoard/LBTeam", "order": [["TeamScore", "Down"]]})";
      while (!stop.stop_requested()) {
        const int status = line.Post("documents/read", question, {"Authorization: Bearer " + pass}, 10).status;
        (status == kRefused ? refused : answered)++;
        // Pause after each request. Otherwise the saves would also wait for the processor time of the flood's own
        // threads, and not only for the server.
        std::this_thread::sleep_for(10ms);
      }
    });
  }
  const Neighbours savers(server, kFirst, kSavers, [](HostedDocuments& line, int player) {
    thread_local bool isWhole = false;
    isWhole = !isWhole;
    std::map<std::string_view, Fields> parts = LargestSave(isWhole ? 'a' : 'b');
    // Every second save has only one field for each document, but the server must still write the whole documents.
    for (auto& [part, fields] : parts) {
      if (!isWhole) fields = {*fields.begin()};
    }
    return Save(line, player, std::move(parts));
  });
  Figure figure{.name = "a save beside a flood and twelve largest ones, 95th percentile", .limit = 100, .unit = "ms"};
  MeasureSaves(server, figure);
  figure.note += Concat(int(answered), " questions, ", int(refused), " refused; ", int(savers.done), " largest saves");
  if (savers.failed > 0) figure.note += Concat(", ", int(savers.failed), " failed");
  return figure;
}

// Players who count up a field of their cloud saves. Each one saves again as soon as the last save is answered.
class CountingPlayers {
 public:
  explicit CountingPlayers(std::span<const TrialServer> servers) {
    for (int i = 0; i < kWriters; ++i) {
      threads.emplace_back([=, this, options = servers[i % servers.size()].ConnectionOf(NameOfPlayer(i))] {
        HostedDocuments line(options);
        for (isResting.wait(true); !isOver; isResting.wait(true))
          Save(line, i, {{kCounted, {{kCounter, FieldValue::Increment(1)}}}});
      });
    }
  }
  ~CountingPlayers() {
    isOver = true;
    GoOn();
  }

  void Stop() { isResting = true; }
  void GoOn() {
    isResting = false;
    isResting.notify_all();
  }

 private:
  std::atomic<bool> isResting = true;
  std::atomic<bool> isOver = false;
  std::vector<std::jthread> threads;
};

// pgbench, which makes the same update in the same rows with as many clients.
class CountingPgbench {
 public:
  explicit CountingPgbench(const TrialPostgres& postgres) {
    folder.Write("update.sql",
                 Concat("\\set player :client_id + ", NameOfPlayer(0), "\n",
                        "UPDATE documents SET version = pg_current_xact_id(), fields = jsonb_set(fields, '{", kCounter,
                        "}', to_jsonb((fields -> '", kCounter, "')::int + 1)) WHERE collection = ",
                        "'UserGameProgressData/' || :player || '/Data' AND id = '", kCounted, "';\n"));
    process.emplace(std::vector<std::string>{TrialPostgres::Program("pgbench"), "--no-vacuum", "--protocol=prepared",
                                             Concat("--client=", kWriters), "--jobs=4", "--time=3600", "--file",
                                             folder.Path() / "update.sql", postgres.Address()});
    Stop();
  }

  void Stop() const { process->Stop(); }
  void GoOn() const { process->GoOn(); }

 private:
  TempFolder folder;
  std::optional<SideProgram> process;
};

// Lets the writers work for a moment. Returns how many updates they make a second.
double UpdatesASecond(auto& writers, Postgres& database) {
  struct Look {
    double microseconds;
    double updates;
  };
  const auto look = [&] {
    const Postgres::Rows rows = database.Ask(
        "SELECT (extract(epoch FROM clock_timestamp()) * 1000000)::bigint, sum((fields -> $1)::int) FROM documents "
        "WHERE id = $2",
        {kCounter, kCounted});
    return Look{double(rows.Integer(0, 0)), double(rows.Integer(0, 1))};
  };
  writers.GoOn();
  std::this_thread::sleep_for(50ms);
  const Look first = look();
  std::this_thread::sleep_for(350ms);
  const Look last = look();
  writers.Stop();
  return (last.updates - first.updates) * 1e6 / (last.microseconds - first.microseconds);
}

double MedianOf(std::vector<double> values) {
  std::ranges::sort(values);
  return values[values.size() / 2];
}

}  // namespace

Figures MeasureServer() {
  std::fputs("The server's figures take over a minute.\n", stderr);
  rlimit sockets{};
  getrlimit(RLIMIT_NOFILE, &sockets);
  sockets.rlim_cur = sockets.rlim_max;
  setrlimit(RLIMIT_NOFILE, &sockets);

  const TrialPostgres postgres(true);
  const TrialServer servers[] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  const Figure chat = MeasureChat(servers);
  const Figure friends = MeasureFriends(servers[0]);
  const Figure neighbours = MeasureNeighbours(servers[0]);
  const Figure flood = MeasureFlood(servers[0]);
  return {chat, friends, neighbours, flood, MeasureQueries()};
}

// Compares what a commit costs with the plain update in it. Players and pgbench write by turns, because the speed of
// the disk and of the machine changes from one second to the next.
Figures MeasureCommits() {
  constexpr int kTurns = 7;
  const TrialPostgres postgres(true);
  const TrialServer servers[] = {TrialServer(postgres.Address()), TrialServer(postgres.Address())};
  std::vector<std::string> names;
  for (int i = 0; i < kWriters; ++i) names.push_back(NameOfPlayer(i));
  servers[0].EnrolAll(names);
  Postgres database(postgres.Address());
  database.Connect();
  CountingPlayers players(servers);
  CountingPgbench pgbench(postgres);
  // In this first turn the clients connect, and the players create the rows.
  UpdatesASecond(players, database);
  UpdatesASecond(pgbench, database);

  std::vector<double> ours;
  std::vector<double> plain;
  std::vector<double> ratios;
  for (int i = 0; i < kTurns; ++i) {
    ours.push_back(UpdatesASecond(players, database));
    plain.push_back(UpdatesASecond(pgbench, database));
    ratios.push_back(plain.back() / ours.back());
  }
  Figure commits{.name = "pgbench's updates for each commit of ours", .limit = 2};
  if (std::ranges::min(ours) > 0 && std::ranges::min(plain) > 0) commits.value = MedianOf(ratios);
  commits.note = Concat(int(MedianOf(plain)), " and ", int(MedianOf(ours)), " a second, by ", kWriters, " clients");
  return {commits};
}
