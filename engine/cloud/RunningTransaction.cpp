#include "engine/cloud/RunningTransaction.h"

#include "engine/cloud/DocumentClient.h"
#include "engine/objects/Fault.h"

namespace {

constexpr int kMaxConflicts = 25;

// Thrown by Transaction::Get to leave the transaction's function when a document has not been read yet.
struct NotReadYet {};

}  // namespace

std::vector<Document> Transaction::Get(const std::vector<DocumentRef>& places) {
  std::vector<Document> documents;
  for (const DocumentRef& at : places) {
    const auto read = at ? known.find(at.Path()) : known.end();
    if (!at) {
      ending = CloudResult::Failed;
      documents.push_back({CloudResult::Failed});
    } else if (read == known.end()) {
      awaited.push_back(at.Path());
    } else {
      seen.emplace(read->first, read->second.version);
      documents.push_back(read->second);
    }
  }
  if (!awaited.empty()) throw NotReadYet();
  return documents;
}

void RunningTransaction::RunBody() {
  Transaction transaction(known);
  const bool isSound = Fault::Guard("Documents", "Transact", [&] {
    try {
      body(transaction);
    } catch (const NotReadYet&) {
      return;
    }
  });
  if (!isSound) return answer.Resolve(CloudResult::Failed);
  transaction.awaited.empty() ? Commit(transaction) : Read(transaction.awaited);
}

void RunningTransaction::Read(const std::vector<std::string>& paths) {
  std::vector<NewsQuestion> questions;
  for (const std::string& path : paths) questions.push_back({DocumentSelection::Of(path)});
  client.ReadNews(std::move(questions))
      .Then(&client, [self = shared_from_this(), paths](const std::vector<DocumentNews>& news) {
        for (size_t i = 0; i < news.size(); ++i) {
          if (!news[i].IsFound()) return self->answer.Resolve(news[i].result);
          self->known[paths[i]] = news[i].fitting.empty() ? Document{.path = paths[i]} : news[i].fitting.front();
        }
        // If the results of the last documents are missing, `body` asks for these again.
        self->RunBody();
      });
}

void RunningTransaction::Commit(Transaction& transaction) {
  // If the function has cancelled, nothing is written. The versions are still checked, because the decision to cancel
  // also depends on what was read.
  if (transaction.ending) transaction.writes.clear();
  std::vector<std::string> read;
  for (const auto& [path, version] : transaction.seen) read.push_back(path);
  client.Commit(std::move(transaction.writes), std::move(transaction.seen))
      .Then(&client, [self = shared_from_this(), read, ending = transaction.ending](const Committed& committed) {
        if (committed) return self->answer.Resolve(ending.value_or(*committed));
        if (++self->conflicts == kMaxConflicts) return self->answer.Resolve(CloudResult::Failed);
        self->known.clear();
        self->Read(read);
      });
}
