#pragma once

#include <span>

#include "tools/host/Callers.h"
#include "tools/host/DailyCeilings.h"

// Writes what players save, and runs their deeds. Requests that are waiting at the same time share a transaction.
class WriteHandler {
 public:
  // `clock` returns the time for time stamps.
  WriteHandler(Callers& callers, DailyCeilings& ceilings, std::function<DateTime()> clock)
      : callers(callers), ceilings(ceilings), clock(std::move(clock)) {}

  void Do(DocumentStore& store, std::vector<Job>& jobs);
  // Like `Do`, for short saves. Those that change long documents are passed to `handOver`, because a document is always
  // read and written as a whole.
  void DoShort(DocumentStore& store, std::vector<Job>& jobs, const std::function<void(Job)>& handOver);

 private:
  struct Pending {
    Job* job;
    DocumentCommit commit = {};
    // These two are only for deeds. The first is the call, which runs again if a document has changed meanwhile. The
    // second is the deed's answer to the game.
    std::optional<DeedCall> deed = {};
    Fields answer = {};
    int conflicts = 0;
    bool isAnswered = false;
  };

  std::vector<Pending> PrepareAll(DocumentStore& store, std::vector<Job>& jobs);
  Pending Prepare(DocumentStore& store, Job& job);
  void PrepareCommit(DocumentStore& store, const Json::Node& question, const Caller& caller, Pending& pending) const;
  void PrepareDeed(DocumentStore& store, const Json::Node& question, const Caller& caller, Pending& pending) const;
  static size_t CountThatFit(std::span<const Pending> pending);
  void Finish(DocumentStore& store, std::vector<Pending> pending);
  void Commit(DocumentStore& store, std::span<Pending> pending);
  // Runs deeds again whose documents were changed by somebody else in the meantime. This time their documents are
  // locked first.
  void RetryDeeds(DocumentStore& store, std::span<Pending> pending);
  void Settle(Pending& pending, const DocumentStore::Outcome& outcome);
  // Call this in a catch block. Repeats `work` for each request alone, so that a request which the database refuses
  // doesn't make the others fail. If the database is out of reach, all of them get that answer.
  void TrySingly(DocumentStore& store, std::span<Pending> pending,
                 void (WriteHandler::*work)(DocumentStore&, std::span<Pending>));

  Callers& callers;
  DailyCeilings& ceilings;
  const std::function<DateTime()> clock;
};
