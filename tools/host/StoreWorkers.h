#pragma once

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"
#include "tools/host/Asker.h"

using StoreMaker = std::function<std::unique_ptr<DocumentStore>()>;

// Threads with a store each. One that is free takes the jobs that have piled up, so many at most, and few of one
// address, as those of all others may wait for them. Addresses take turns, and so do the players of each; of one player
// one job is done at a time. So who comes with thousands of jobs only makes himself wait.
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

  void Add(Job job, const Asker& from) {
    const Asker asker{from.Crowd(), from.player};
    {
      const std::scoped_lock lock(mutex);
      Line& line = crowds[asker.address].lines[asker.player];
      line.jobs.push_back(std::move(job));
      if (line.jobs.size() == 1 && !line.isServed) GiveTurn(asker);
      BeginAfter(0);
    }
    wake.notify_one();
  }

 private:
  static constexpr int kShareOfAddress = 2;

  struct Line {
    std::deque<Job> jobs;
    bool isServed = false;
  };
  struct Crowd {
    StringMap<Line> lines;
    // Those of the lines from which a job can be taken, once each.
    std::deque<std::string> turns;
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
    while (wake.wait(lock, stop, [this] { return !turns.empty(); })) {
      std::vector<Job> taken;
      std::vector<Asker> askers;
      const auto hasShare = [&] {
        return std::ranges::count(askers, turns.front(), &Asker::address) < kShareOfAddress;
      };
      while (taken.size() < mostAtOnce && !turns.empty() && hasShare()) taken.push_back(TakeNext(askers));
      BeginAfter(++busy);
      lock.unlock();
      work(store, taken);
      lock.lock();
      --busy;
      for (const Asker& asker : askers) EndTurn(asker);
    }
  }

  void GiveTurn(const Asker& asker) {
    Crowd& crowd = crowds[asker.address];
    crowd.turns.push_back(asker.player);
    if (crowd.turns.size() == 1) turns.push_back(asker.address);
  }

  Job TakeNext(std::vector<Asker>& askers) {
    const std::string address = std::exchange(turns.front(), {});
    turns.pop_front();
    Crowd& crowd = crowds[address];
    const Asker asker{address, crowd.turns.front()};
    crowd.turns.pop_front();
    if (!crowd.turns.empty()) turns.push_back(address);
    Line& line = crowd.lines[asker.player];
    Job job = std::move(line.jobs.front());
    line.jobs.pop_front();
    line.isServed = !asker.player.empty();
    if (!line.isServed && !line.jobs.empty()) GiveTurn(asker);
    askers.push_back(asker);
    return job;
  }

  void EndTurn(const Asker& asker) {
    const auto crowd = crowds.find(asker.address);
    // Strangers have several jobs done at once, so another end may have come first.
    if (crowd == crowds.end()) return;
    const auto line = crowd->second.lines.find(asker.player);
    if (line == crowd->second.lines.end()) return;
    if (std::exchange(line->second.isServed, false) && !line->second.jobs.empty()) {
      GiveTurn(asker);
      wake.notify_one();
    }
    if (line->second.jobs.empty()) crowd->second.lines.erase(line);
    if (crowd->second.lines.empty()) crowds.erase(crowd);
  }

  const size_t mostAtOnce;
  const Work work;
  std::mutex mutex;
  std::condition_variable_any wake;
  std::condition_variable_any wanted;
  int busy = 0;
  int mostBusy = -1;
  StringMap<Crowd> crowds;
  // Each address from which a job can be taken, once.
  std::deque<std::string> turns;
  std::vector<std::jthread> threads;
};
