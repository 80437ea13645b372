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

// Threads with a store each. Every kind of work has a line and threads of its own, so that it waits for its like only.
class WorkQueues {
 public:
  struct Kind {
    int threads = 1;
    // A thread that is free takes so much of what has piled up.
    size_t mostAtOnce = 1;
    // Rests for as long as it has worked.
    bool worksHalfTheTime = false;
    std::function<void(DocumentStore&, std::vector<Job>&)> work;
  };

  WorkQueues(std::vector<Kind> kinds, const StoreMaker& makeStore);

  // Of one device one request is worked on at a time, whatever its line, in the order in which they came.
  void Add(size_t kind, Job job);
  // From the work of another line: he keeps his turn.
  void HandOver(size_t kind, Job job);

 private:
  struct Queue {
    Kind kind;
    std::list<Job> jobs = {};
    std::condition_variable_any wake = {};
  };

  void Run(Queue& queue, DocumentStore& store, const std::stop_token& stop);
  void EndTurn(const std::string& device);

  std::mutex mutex;
  std::deque<Queue> queues;
  // What each device has asked for beyond the one that has its turn.
  StringMap<std::list<std::pair<Queue*, Job>>> behind;
  std::vector<std::jthread> threads;
};
