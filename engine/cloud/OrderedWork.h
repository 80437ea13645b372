#pragma once

#include <deque>
#include <functional>
#include <memory>

// Runs jobs on workers, one at a time, and calls their `done` functions in the same order. The destructor runs all jobs
// that still wait, so that what the game writes while it quits is not lost. Do not destroy this before Workers::Stop.
class OrderedWork {
 public:
  OrderedWork();
  OrderedWork(const OrderedWork&) = delete;
  OrderedWork& operator=(const OrderedWork&) = delete;
  ~OrderedWork();

  // Runs `work` on a worker, and then `done` on the main thread; see Workers::Run.
  void Add(std::function<void()> work, std::function<void()> done = {});
  // Like Add, but first waits until the device's local store (Preferences) is on the disk. Jobs that are added later
  // wait too.
  void AddOnceSaved(std::function<void()> work, std::function<void()> done = {});
  // Runs `work` on this thread before it returns. Runs the waiting jobs first, but not those that wait for the disk, or
  // behind such a job.
  void RunNow(const std::function<void()>& work);

 private:
  struct Line;
  struct Job {
    std::function<void()> work;
    std::function<void()> done;
    bool isReady = false;
  };

  void BeginWhatIsReady();

  std::shared_ptr<Line> line;
  std::deque<std::shared_ptr<Job>> waiting;
  std::deque<std::function<void()>> answers;
};
