#include "engine/cloud/OrderedWork.h"

#include <mutex>

#include "engine/objects/Fault.h"
#include "engine/run/Workers.h"

struct OrderedWork::Line {
  std::function<void()> TakeNext() {
    const std::scoped_lock lock(queueing);
    if (jobs.empty()) return {};
    std::function<void()> job = std::move(jobs.front());
    jobs.pop_front();
    return job;
  }

  void RunNext() {
    const std::scoped_lock lock(running);
    if (const std::function<void()> job = TakeNext()) job();
  }

  std::mutex running;
  std::mutex queueing;
  std::deque<std::function<void()>> jobs;
};

OrderedWork::OrderedWork() : line(std::make_shared<Line>()) {}

OrderedWork::~OrderedWork() {
  Fault::Guard("the cloud", "last work", [this] { RunNow([] {}); });
}

void OrderedWork::Add(std::function<void()> work, std::function<void()> done) {
  {
    const std::scoped_lock lock(line->queueing);
    line->jobs.push_back(std::move(work));
  }
  answers.push_back(std::move(done));
  const auto tell = [this] {
    const std::function<void()> answer = std::move(answers.front());
    answers.pop_front();
    if (answer) answer();
  };
  Workers::Run([line = line] { line->RunNext(); }, tell, line.get());
}

void OrderedWork::RunNow(const std::function<void()>& work) {
  const std::scoped_lock lock(line->running);
  while (const std::function<void()> job = line->TakeNext()) job();
  work();
}
