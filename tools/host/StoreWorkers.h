#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"

using StoreMaker = std::function<std::unique_ptr<DocumentStore>()>;

// Threads with a store each. One that is free takes the jobs that have piled up, so many at most.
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

  void Add(Job job) {
    {
      const std::scoped_lock lock(mutex);
      jobs.push_back(std::move(job));
    }
    wake.notify_one();
  }

 private:
  void Run(DocumentStore& store, const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    while (wake.wait(lock, stop, [this] { return !jobs.empty(); })) {
      const auto end = jobs.begin() + ptrdiff_t(std::min(jobs.size(), mostAtOnce));
      std::vector<Job> taken(std::make_move_iterator(jobs.begin()), std::make_move_iterator(end));
      jobs.erase(jobs.begin(), end);
      lock.unlock();
      work(store, taken);
      lock.lock();
    }
  }

  const size_t mostAtOnce;
  const Work work;
  std::mutex mutex;
  std::condition_variable_any wake;
  std::deque<Job> jobs;
  std::vector<std::jthread> threads;
};
