#include "engine/cloud/OrderedWork.h"

#include <mutex>

#include "engine/files/Preferences.h"
#include "engine/objects/Fault.h"
#include "engine/run/Workers.h"

struct OrderedWork::Line {
  void Add(std::function<void()> job) {
    const std::scoped_lock lock(queueing);
    jobs.push_back(std::move(job));
  }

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
  Fault::Guard("the cloud", "last work", [this] {
    if (!waiting.empty()) Preferences::Save();
    for (const std::shared_ptr<Job>& job : waiting) line->Add(std::move(job->work));
    RunNow([] {});
  });
}

void OrderedWork::Add(std::function<void()> work, std::function<void()> done) {
  waiting.push_back(std::make_shared<Job>(std::move(work), std::move(done), true));
  BeginWhatIsReady();
}

void OrderedWork::AddOnceSaved(std::function<void()> work, std::function<void()> done) {
  const auto job = std::make_shared<Job>(std::move(work), std::move(done));
  waiting.push_back(job);
  Preferences::OnceSaved([this, job, life = std::weak_ptr(line)] {
    if (life.expired()) return;
    job->isReady = true;
    BeginWhatIsReady();
  });
}

void OrderedWork::BeginWhatIsReady() {
  while (!waiting.empty() && waiting.front()->isReady) {
    const std::shared_ptr<Job> job = std::move(waiting.front());
    waiting.pop_front();
    line->Add(std::move(job->work));
    answers.push_back(std::move(job->done));
    const auto tell = [this] {
      const std::function<void()> answer = std::move(answers.front());
      answers.pop_front();
      if (answer) answer();
    };
    Workers::Run([line = line] { line->RunNext(); }, tell, line.get());
  }
}

void OrderedWork::RunNow(const std::function<void()>& work) {
  const std::scoped_lock lock(line->running);
  while (const std::function<void()> job = line->TakeNext()) job();
  work();
}
