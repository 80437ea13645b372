/*
 * Run puts a job in the pending list and, if there are threads, also in the pool, where a worker
 * takes it. RunLater only adds an answer with a due time. DeliverAnswers goes through the list on
 * the main thread, reports what a finished job has thrown and calls the answers that are due. The
 * pool's mutex guards its jobs and busy queues, while the pending list has no lock and must stay
 * on the main thread.
 */
#include "engine/run/Workers.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <set>
#include <thread>

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"

namespace {

constexpr int kThreads = 3;

struct Job {
  std::function<void()> work;
  const void* queue = nullptr;
  std::exception_ptr error;
  std::atomic<bool> finished = false;

  void Run() {
    try {
      std::exchange(work, {})();
    } catch (...) {
      error = std::current_exception();
    }
    // Set last, so that a thread that sees true can read the error, and the work with its captures
    // is already destroyed.
    finished = true;
  }
};

struct Pending {
  std::function<void()> answer;
  double due = 0;
  std::shared_ptr<Job> job;
};

class Pool {
 public:
  void Add(std::shared_ptr<Job> job) {
    while (threads.size() < kThreads) threads.emplace_back([this](const std::stop_token& stop) { Serve(stop); });
    const std::scoped_lock lock(mutex);
    jobs.push_back(std::move(job));
    wake.notify_one();
  }

  void Stop() { threads.clear(); }

 private:
  void Serve(const std::stop_token& stop) {
    std::unique_lock lock(mutex);
    // The wait returns true if a job is ready even after a stop request, so the second test is
    // needed to end the loop.
    while (wake.wait(lock, stop, [this] { return NextJob() != jobs.end(); }) && !stop.stop_requested()) {
      const auto next = NextJob();
      const std::shared_ptr<Job> job = std::move(*next);
      jobs.erase(next);
      if (job->queue) busyQueues.insert(job->queue);
      lock.unlock();
      job->Run();
      lock.lock();
      // The next job of this queue can begin now. This worker may take another job first, so wake a second one.
      if (busyQueues.erase(job->queue) > 0) wake.notify_one();
    }
  }

  // Finds the earliest job whose queue is free. If A is busy and the list is A, A, B, this is B.
  // Null never enters busyQueues, so jobs without a queue can overlap.
  std::deque<std::shared_ptr<Job>>::iterator NextJob() {
    return std::ranges::find_if(jobs, [this](const auto& job) { return !busyQueues.contains(job->queue); });
  }

  std::mutex mutex;
  std::condition_variable_any wake;
  std::deque<std::shared_ptr<Job>> jobs;
  std::set<const void*> busyQueues;
  // Declared last and so destroyed first: the threads are joined while the members they use still
  // exist.
  std::vector<std::jthread> threads;
};

struct State {
  std::vector<Pending> pending;
  Pool pool;
};

PerApp<State> state;

}  // namespace

void Workers::Run(std::function<void()> work, std::function<void()> done, const void* queue) {
  const auto job = std::make_shared<Job>();
  job->queue = queue;
  job->work = std::move(work);
  state->pending.push_back({std::move(done), 0, job});
  if (AreThreaded()) {
    state->pool.Add(job);
  } else {
    job->Run();
  }
}

void Workers::RunLater(std::function<void()> answer, double delay) {
  state->pending.push_back({std::move(answer), Clock::SinceStart() + delay, nullptr});
}

bool Workers::AreThreaded() { return App::Current() && App::Current()->GetSetup().workers; }

bool Workers::IsBusy() { return !state->pending.empty(); }

void Workers::DeliverAnswers() {
  if (state->pending.empty()) return;
  std::vector<Pending> due;
  // The list is emptied first, so what an answer adds while it runs waits for the next call.
  for (Pending& pending : std::exchange(state->pending, {})) {
    const bool isDue = pending.due <= Clock::SinceStart() && (!pending.job || pending.job->finished);
    (isDue ? due : state->pending).push_back(std::move(pending));
  }
  for (const Pending& pending : due) {
    if (pending.job && pending.job->error)
      Fault::Guard("a worker", "work", [&] { std::rethrow_exception(pending.job->error); });
    // Runs even if the work threw, after the error has been reported.
    if (pending.answer) Fault::Guard("a worker", "answer", pending.answer);
  }
}

void Workers::Stop() {
  state->pool.Stop();
  state->pending.clear();
}
