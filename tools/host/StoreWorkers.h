#pragma once

#include <algorithm>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"
#include "tools/host/Asker.h"
#include "tools/host/FairTurns.h"

using StoreMaker = std::function<std::unique_ptr<DocumentStore>()>;

// Threads with a store each. One that is free takes the jobs that have piled up, so many at most, and few of one
// address, as those of all others may wait for them. They come in fair turns, and of one player one is done at a time.
// The first thread begins with the first job, and each of the others when all before it are busy, or after a while: a
// connection costs the database a process.
template <class Job>
class StoreWorkers {
 public:
  using Work = std::function<void(DocumentStore&, std::vector<Job>&)>;

  StoreWorkers(int count, size_t mostAtOnce, const StoreMaker& makeStore, Work work)
      : mostAtOnce(mostAtOnce), work(std::move(work)) {
    for (int i = 0; i < count; ++i) {
      threads.emplace_back([this, i, store = makeStore()](const std::stop_token& stop) {
        if (WaitToBegin(i, stop)) Run(*store, stop);
      });
    }
  }

  void Add(Job job, const Asker& asker) {
    Entry entry{std::move(job), asker.player, asker.Place()};
    {
      const std::scoped_lock lock(mutex);
      if (!asker.player.empty()) {
        const auto [his, isFirst] = behind.try_emplace(asker.player);
        if (!isFirst) return his->second.push_back(std::move(entry));
      }
      GiveTurn(std::move(entry));
      BeginAfter(0);
    }
    wake.notify_one();
  }

 private:
  static constexpr int kShareOfAddress = 2;

  struct Entry {
    Job job;
    // Empty for strangers, of whom several can be done at once.
    std::string player;
    std::vector<std::string> place;
  };

  bool WaitToBegin(int place, const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    // In a server that goes on nobody should wait for that.
    constexpr std::chrono::seconds kUntilAllBegin{10};
    wanted.wait_for(lock, stop, kUntilAllBegin, [&] { return place <= mostBusy; });
    return !stop.stop_requested();
  }

  void BeginAfter(int others) {
    if (others <= mostBusy) return;
    mostBusy = others;
    wanted.notify_all();
  }

  // Connects and prepares the questions, or the next player would wait for that. What is wrong the first job will tell.
  static void Prepare(DocumentStore& store) try {
    store.TakeChanged({});
    std::ignore = store.Commit({});
  } catch (const std::exception&) {
    return;
  }

  void Run(DocumentStore& store, const std::stop_token& stop) {
    Prepare(store);
    std::unique_lock lock(mutex);
    while (wake.wait(lock, stop, [this] { return !turns.IsEmpty(); })) {
      std::vector<Job> taken;
      std::vector<std::string> crowds;
      std::vector<std::string> players;
      while (taken.size() < mostAtOnce && !turns.IsEmpty() &&
             std::ranges::count(crowds, turns.NextCrowd()) < kShareOfAddress) {
        Entry next = turns.Take();
        taken.push_back(std::move(next.job));
        crowds.push_back(std::move(next.place.front()));
        if (!next.player.empty()) players.push_back(std::move(next.player));
      }
      BeginAfter(++busy);
      lock.unlock();
      work(store, taken);
      lock.lock();
      --busy;
      for (const std::string& player : players) EndTurn(player);
    }
  }

  void GiveTurn(Entry entry) {
    const std::vector<std::string> place = entry.place;
    turns.Add(place, std::move(entry));
  }

  void EndTurn(const std::string& player) {
    const auto his = behind.find(player);
    if (his->second.empty()) return void(behind.erase(his));
    GiveTurn(std::move(his->second.front()));
    his->second.pop_front();
    wake.notify_one();
  }

  const size_t mostAtOnce;
  const Work work;
  std::mutex mutex;
  std::condition_variable_any wake;
  std::condition_variable_any wanted;
  int busy = 0;
  int mostBusy = -1;
  FairTurns<Entry> turns;
  // What each player has asked for beyond the one that has its turn, or is being done.
  StringMap<std::list<Entry>> behind;
  std::vector<std::jthread> threads;
};
