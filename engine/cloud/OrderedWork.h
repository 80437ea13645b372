#pragma once

#include <deque>
#include <functional>
#include <memory>

// Jobs for the workers that run one at a time and answer in the order given. Those still waiting at its end are done
// then, so what the game writes when it quits arrives. It must live until Workers::Stop.
class OrderedWork {
 public:
  OrderedWork();
  OrderedWork(const OrderedWork&) = delete;
  OrderedWork& operator=(const OrderedWork&) = delete;
  ~OrderedWork();

  // As Workers::Run.
  void Add(std::function<void()> work, std::function<void()> done = {});
  // Waits for Preferences::OnceSaved, and all that is added later waits with it.
  void AddOnceSaved(std::function<void()> work, std::function<void()> done = {});
  // On this thread, after all that waits for nothing.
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
