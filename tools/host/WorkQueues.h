#pragma once

#include <condition_variable>
#include <deque>
#include <list>
#include <mutex>
#include <thread>

#include "engine/cloud/DocumentStore.h"
#include "engine/objects/Strings.h"
#include "tools/host/Exchange.h"

using StoreMaker = std::function<std::unique_ptr<DocumentStore>()>;

// Works on requests with several threads, each with its own connection to the database. Each kind of request has its
// own queue and threads, and never waits for the other kinds.
class WorkQueues {
 public:
  struct Kind {
    int threads = 1;
    // How many waiting requests a free thread takes at once.
    size_t mostAtOnce = 1;
    // How long a free thread lets requests gather before it takes them, if another thread is at work. Otherwise it
    // would take the first request alone, and those that come right after it would wait for the other thread.
    std::chrono::microseconds gathering{};
    // After each piece of work the thread pauses for as long as the work has taken.
    bool worksHalfTheTime = false;
    std::function<void(DocumentStore&, std::vector<Job>&)> work;
  };

  WorkQueues(std::vector<Kind> kinds, const StoreMaker& makeStore);

  // Adds a request to the queue of this kind. The requests of one device are worked on one after the other, in the
  // order in which they came, even if they are of different kinds.
  void Add(size_t kind, Job job);
  // Moves a request to another queue while it is being worked on. Later requests of the same device still wait for it.
  void HandOver(size_t kind, Job job);

 private:
  struct Queue {
    Kind kind;
    std::list<Job> jobs = {};
    int threadsAtWork = 0;
    std::condition_variable_any wake = {};
  };

  void Run(Queue& queue, DocumentStore& store, const std::stop_token& stop);
  void EndTurn(const std::string& device);

  std::mutex mutex;
  std::deque<Queue> queues;
  // By device: the requests that wait until an earlier one of the same device is done.
  StringMap<std::list<std::pair<Queue*, Job>>> behind;
  std::vector<std::jthread> threads;
};
