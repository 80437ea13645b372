#include "tools/host/WorkQueues.h"

namespace {

// Connects to the database and prepares the first statements. Otherwise the next player would have to wait for that. An
// error is ignored here, because the first request will report it.
void Prepare(DocumentStore& store) try {
  store.TakeChanged({});
  std::ignore = store.Commit({});
} catch (const std::exception&) {
  return;
}

}  // namespace

WorkQueues::WorkQueues(std::vector<Kind> kinds, const StoreMaker& makeStore) {
  for (Kind& kind : kinds) {
    Queue& queue = queues.emplace_back(std::move(kind));
    for (int i = 0; i < queue.kind.threads; ++i) {
      threads.emplace_back(
          [this, &queue, store = makeStore()](const std::stop_token& stop) { Run(queue, *store, stop); });
    }
  }
}

void WorkQueues::Add(size_t kind, Job job) {
  const std::scoped_lock lock(mutex);
  Queue& queue = queues[kind];
  if (!job.device.empty()) {
    const auto [his, isFirst] = behind.try_emplace(job.device);
    if (!isFirst) return void(his->second.emplace_back(&queue, std::move(job)));
  }
  queue.jobs.push_back(std::move(job));
  queue.wake.notify_one();
}

void WorkQueues::HandOver(size_t kind, Job job) {
  const std::scoped_lock lock(mutex);
  queues[kind].jobs.push_back(std::move(job));
  queues[kind].wake.notify_one();
}

void WorkQueues::EndTurn(const std::string& device) {
  const auto his = behind.find(device);
  if (his == behind.end()) return;
  if (his->second.empty()) return void(behind.erase(his));
  auto [queue, job] = std::move(his->second.front());
  his->second.pop_front();
  queue->jobs.push_back(std::move(job));
  queue->wake.notify_one();
}

void WorkQueues::Run(Queue& queue, DocumentStore& store, const std::stop_token& stop) {
  Prepare(store);
  std::unique_lock lock(mutex);
  while (queue.wake.wait(lock, stop, [&] { return !queue.jobs.empty(); })) {
    if (queue.threadsAtWork > 0 && queue.kind.gathering.count() > 0) {
      lock.unlock();
      std::this_thread::sleep_for(queue.kind.gathering);
      lock.lock();
      if (queue.jobs.empty()) continue;
    }
    std::vector<Job> taken;
    for (; taken.size() < queue.kind.mostAtOnce && !queue.jobs.empty(); queue.jobs.pop_front())
      taken.push_back(std::move(queue.jobs.front()));
    ++queue.threadsAtWork;
    lock.unlock();
    const auto start = std::chrono::steady_clock::now();
    queue.kind.work(store, taken);
    const auto time = std::chrono::steady_clock::now() - start;
    lock.lock();
    --queue.threadsAtWork;
    for (const Job& job : taken) EndTurn(job.device);
    if (!queue.kind.worksHalfTheTime) continue;
    lock.unlock();
    std::this_thread::sleep_for(time);
    lock.lock();
  }
}
