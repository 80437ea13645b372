#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"

using StoreMaker = std::function<std::unique_ptr<DocumentStore>()>;

// Threads with a store each. One that is free takes the jobs that have piled up, so many at most. Callers take turns,
// so that who comes with thousands of jobs only makes himself wait.
template <class Job>
class StoreWorkers {
 public:
  using Work = std::function<void(DocumentStore&, std::vector<Job>&)>;

  StoreWorkers(int count, size_t mostAtOnce, const StoreMaker& makeStore, Work work)
      : mostAtOnce(mostAtOnce), work(std::move(work)) {
    for (int i = 0; i < count; ++i) {
      threads.emplace_back([this, store = makeStore()](const std::stop_token& stop) { Run(*store, stop); });
    }
  }

  void Add(Job job, const std::string& caller) {
    {
      const std::scoped_lock lock(mutex);
      std::deque<Job>& jobs = jobsOf[caller];
      if (jobs.empty()) turns.push_back(caller);
      jobs.push_back(std::move(job));
    }
    wake.notify_one();
  }

 private:
  void Run(DocumentStore& store, const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    while (wake.wait(lock, stop, [this] { return !turns.empty(); })) {
      std::vector<Job> taken;
      while (taken.size() < mostAtOnce && !turns.empty()) taken.push_back(TakeNext());
      lock.unlock();
      work(store, taken);
      lock.lock();
    }
  }

  Job TakeNext() {
    const auto next = jobsOf.find(turns.front());
    Job job = std::move(next->second.front());
    next->second.pop_front();
    if (next->second.empty()) {
      jobsOf.erase(next);
    } else {
      turns.push_back(turns.front());
    }
    turns.pop_front();
    return job;
  }

  const size_t mostAtOnce;
  const Work work;
  std::mutex mutex;
  std::condition_variable_any wake;
  StringMap<std::deque<Job>> jobsOf;
  // Each caller who has jobs, once.
  std::deque<std::string> turns;
  std::vector<std::jthread> threads;
};
