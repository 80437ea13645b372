#pragma once

#include <span>

#include "tools/host/Callers.h"
#include "tools/host/DailyCeilings.h"

// What players save, and their deeds. Those that have come together share a transaction.
class WriteHandler {
 public:
  // `clock` is for the time stamps.
  WriteHandler(Callers& callers, DailyCeilings& ceilings, std::function<DateTime()> clock)
      : callers(callers), ceilings(ceilings), clock(std::move(clock)) {}

  void Do(DocumentStore& store, std::vector<Job>& jobs);
  // Those that change long documents are given to `handOver`: each is read and written as a whole.
  void DoShort(DocumentStore& store, std::vector<Job>& jobs, const std::function<void(Job)>& handOver);

 private:
  struct Pending {
    Job* job;
    DocumentCommit commit = {};
    // For a deed, to work it out anew when something has changed meanwhile; with what it tells.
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
  // Works out deeds that others have outrun, while nobody else changes their documents.
  void DoAnew(DocumentStore& store, std::span<Pending> pending);
  void Settle(Pending& pending, const DocumentStore::Outcome& outcome);
  // For a catch block. What the database will not take from one must not cost the others theirs.
  void TrySingly(DocumentStore& store, std::span<Pending> pending,
                 void (WriteHandler::*work)(DocumentStore&, std::span<Pending>));

  Callers& callers;
  DailyCeilings& ceilings;
  const std::function<DateTime()> clock;
};
