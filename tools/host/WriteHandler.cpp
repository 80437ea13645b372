#include "tools/host/WriteHandler.h"

#include <algorithm>

#include "engine/cloud/DocumentWire.h"
#include "engine/cloud/FieldJson.h"
#include "engine/objects/Strings.h"

namespace {

constexpr int kSecondsForStorage = 600;

constexpr Refusal kNotAllowed{403, "The rules do not allow that write, or it cannot be stored."};

HttpAnswer AnswerTo(std::optional<CloudResult> result, const Fields& told) {
  if (!result) return Exchange::Sentence(409, "A document has changed since it was read.");
  if (result == CloudResult::Refused) return Exchange::Sentence(kNotAllowed.status, kNotAllowed.sentence);
  Json::Node node;
  node.Set("result", EnumName(*result));
  if (!told.empty()) node.Set("told", FieldJson::Write(told));
  return Exchange::AsJson(node);
}

// Returns the name under which the database stores the number of a game's last commit, so that a commit that is sent
// twice counts once. The name includes the device. Otherwise somebody could use up the numbers of another player's
// game.
std::string SenderOf(const std::string& name, const std::string& device) {
  return name.empty() ? "" : Concat(device, " ", name);
}

}  // namespace

void WriteHandler::Do(DocumentStore& store, std::vector<Job>& jobs) { Finish(store, PrepareAll(store, jobs)); }

void WriteHandler::DoShort(DocumentStore& store, std::vector<Job>& jobs, const std::function<void(Job)>& handOver) {
  // How many bytes the documents that a short save changes may have together. A won level of a long-time player changes
  // documents of 50 KB.
  constexpr size_t kMaxToChange = 100'000;
  std::vector<Pending> pending = PrepareAll(store, jobs);
  std::set<std::string> paths;
  for (const Pending& one : pending) {
    for (const DocumentWrite& write : one.commit.writes) paths.insert(write.path);
  }
  std::map<std::string, size_t> sizes;
  try {
    sizes = store.SizesAt({paths.begin(), paths.end()});
  } catch (const std::exception&) {
    // Ignore the error here. The commits will fail for the same reason, and their answers say so.
    sizes.clear();
  }
  std::erase_if(pending, [&](const Pending& one) {
    size_t size = 0;
    for (const DocumentWrite& write : one.commit.writes) size += sizes[write.path];
    if (size > kMaxToChange) handOver(std::exchange(*one.job, {}));
    return size > kMaxToChange;
  });
  Finish(store, std::move(pending));
}

std::vector<WriteHandler::Pending> WriteHandler::PrepareAll(DocumentStore& store, std::vector<Job>& jobs) {
  std::vector<Pending> pending;
  for (Job& job : jobs) {
    try {
      pending.push_back(Prepare(store, job));
    } catch (...) {
      job.reply(Exchange::AnswerToException());
    }
  }
  return pending;
}

void WriteHandler::Finish(DocumentStore& store, std::vector<Pending> pending) {
  for (std::span<Pending> left = pending; !left.empty();) {
    const std::span<Pending> some = left.first(CountThatFit(left));
    Commit(store, some);
    left = left.subspan(some.size());
  }
  while (std::erase_if(pending, [](const Pending& one) { return one.isAnswered; }), !pending.empty())
    RetryDeeds(store, std::span(pending).first(CountThatFit(pending)));
}

// Returns how many of these requests can share a transaction. Each document takes a lock, and by default PostgreSQL has
// only 6,400 locks for all connections.
size_t WriteHandler::CountThatFit(std::span<const Pending> pending) {
  constexpr size_t kPathsAtOnce = 1000;
  size_t paths = 0;
  size_t count = 0;
  for (const Pending& one : pending) {
    paths += one.commit.writes.size() + one.commit.expected.size();
    if (count > 0 && paths > kPathsAtOnce) break;
    ++count;
  }
  return count;
}

WriteHandler::Pending WriteHandler::Prepare(DocumentStore& store, Job& job) {
  const Caller caller = callers.IdentifyDevice(store, job);
  if (!ceilings.MayStore(job.request.address, job.device))
    throw Refusal{429, "Too much is stored from your address today.", kSecondsForStorage};
  const Json::Node question = Exchange::ReadQuestion(job.request);
  Pending pending{&job};
  job.request.path == "documents/deed" ? PrepareDeed(store, question, caller, pending)
                                       : PrepareCommit(store, question, caller, pending);
  return pending;
}

void WriteHandler::PrepareCommit(DocumentStore& store, const Json::Node& question, const Caller& caller,
                                 Pending& pending) const {
  DocumentCommit& commit = pending.commit = DocumentWire::ReadCommit(question);
  commit.sender = SenderOf(commit.sender, caller.device);
  callers.CheckCommit(store, commit, caller);
  commit.user = callers.ProvenPlayer(store, caller);
  commit.serverTime = clock();
  // Refuses hopeless writes before anything is locked for them. The answer then doesn't tell which documents exist,
  // either.
  const auto isHopeless = [&](const DocumentWrite& write) {
    return !store.Rules().MightWrite(*commit.user, write.path) || !store.MightHold(write, commit.serverTime);
  };
  const auto isHidden = [&](const auto& expected) {
    const bool isWritten = std::ranges::count(commit.writes, expected.first, &DocumentWrite::path) > 0;
    return !isWritten && !store.Rules().AllowVersion(*commit.user, expected.first);
  };
  if (std::ranges::any_of(commit.writes, isHopeless) || std::ranges::any_of(commit.expected, isHidden))
    throw kNotAllowed;
}

void WriteHandler::PrepareDeed(DocumentStore& store, const Json::Node& question, const Caller& caller,
                               Pending& pending) const {
  DeedCall& call = pending.deed.emplace(DocumentWire::ReadDeed(question));
  call.sender = SenderOf(call.sender, caller.device);
  call.player = callers.ProvenPlayer(store, caller);
  call.now = clock();
  if (call.player.empty()) throw Refusal{403, "Only a player can do that."};
  Deed::Outcome outcome = store.Prepare(call);
  const auto mightBeStored = [&](const DocumentWrite& write) { return store.MightHold(write, call.now); };
  if (!std::ranges::all_of(outcome.commit.writes, mightBeStored)) throw kNotAllowed;
  pending.commit = std::move(outcome.commit);
  pending.answer = std::move(outcome.answer);
}

void WriteHandler::Commit(DocumentStore& store, std::span<Pending> pending) try {
  std::vector<DocumentCommit> commits;
  for (const Pending& one : pending) commits.push_back(one.commit);
  const std::vector<DocumentStore::Outcome> outcomes = store.CommitAll(commits);
  for (size_t i = 0; i < outcomes.size(); ++i) Settle(pending[i], outcomes[i]);
} catch (...) {
  TrySingly(store, pending, &WriteHandler::Commit);
}

void WriteHandler::RetryDeeds(DocumentStore& store, std::span<Pending> pending) try {
  std::set<std::string> documents;
  std::vector<const DeedCall*> calls;
  for (const Pending& one : pending) {
    for (const auto& [path, version] : one.commit.expected) documents.insert(path);
    calls.push_back(&*one.deed);
  }
  std::vector<DocumentStore::Done> done = store.DoAll(calls, documents);
  for (size_t i = 0; i < done.size(); ++i) {
    // The deed may now need a document that wasn't locked. Then it has no result yet, and runs again with that
    // document.
    pending[i].commit = std::move(done[i].deed.commit);
    pending[i].answer = std::move(done[i].deed.answer);
    Settle(pending[i], done[i].outcome);
  }
} catch (...) {
  TrySingly(store, pending, &WriteHandler::RetryDeeds);
}

void WriteHandler::TrySingly(DocumentStore& store, std::span<Pending> pending,
                             void (WriteHandler::*work)(DocumentStore&, std::span<Pending>)) {
  const HttpAnswer failure = Exchange::AnswerToException();
  for (Pending& one : pending) {
    if (one.isAnswered) continue;
    if (failure.status == 500 && pending.size() > 1) {
      (this->*work)(store, {&one, 1});
    } else {
      one.isAnswered = true;
      one.job->reply(failure);
    }
  }
}

void WriteHandler::Settle(Pending& pending, const DocumentStore::Outcome& outcome) {
  constexpr int kMaxConflicts = 25;
  ceilings.NoteStored(pending.job->request.address, pending.job->device, outcome.growth);
  if (!outcome.result && pending.deed && ++pending.conflicts < kMaxConflicts) return;
  pending.isAnswered = true;
  // If a deed is done but has a reason for a refusal, the game has sent it twice, because the first answer was lost.
  // The first try was stored, and the second one was refused, for example as "claimed". The player must not be told of
  // that refusal.
  if (outcome.result == CloudResult::Done) pending.answer.erase("why");
  pending.job->reply(AnswerTo(outcome.result, pending.answer));
}
