#include "tests/game/services/accounts/histories/BadLine.h"

#include <unistd.h>

#include "engine/cloud/AllowedQuery.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Strings.h"

// Opens the database at the first use, because its rules can only be read once the game is running.
EmbeddedDocuments& BadLine::Store() {
  if (!store) {
    const DocumentRules rules(ContentFiles::ReadJson("settings/document-rules.json"));
    store = std::make_unique<EmbeddedDocuments>(file, rules, Sqlite::Flush::Never);
  }
  return *store;
}

void BadLine::Deliver() {
  for (const DocumentCommit& commit : std::exchange(late, {})) Store().Commit(commit);
}

// Leaves out what the test itself reads as the operator.
void BadLine::NoteRead(const DocumentSelection& selection, const DocumentUser& user) {
  ++requests;
  for (const std::string& path : PathsOfIdQuery(selection).value_or(std::vector{selection.Place()})) {
    if (user) reads.insert(path);
  }
}

DocumentList BadLine::Read(const DocumentSelection& selection, const DocumentUser& user) {
  NoteRead(selection, user);
  return Store().Read(selection, user);
}

DocumentNews BadLine::ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                               const std::string& cursor) {
  NoteRead(selection, user);
  return Store().ReadNews(selection, user, cursor);
}

std::vector<DocumentNews> BadLine::ReadManyNews(const std::vector<NewsQuestion>& questions, const DocumentUser& user) {
  const int before = requests;
  std::vector<DocumentNews> news = Documents::ReadManyNews(questions, user);
  requests = before + 1;
  return news;
}

std::vector<std::string> BadLine::TakeChanged(const std::vector<std::string>& places) {
  return Store().TakeChanged(places);
}

std::optional<CloudResult> BadLine::Commit(const DocumentCommit& commit) {
  ++requests;
  for (const DocumentWrite& write : commit.writes) {
    if (commit.user) writes.insert(write.path);
  }
  if (commit.writes.empty()) return Store().Commit(commit);
  switch (std::exchange(next, Trouble::None)) {
    case Trouble::None: return Store().Commit(commit);
    case Trouble::NeverArrives: return CloudResult::Failed;
    case Trouble::AnswerIsLost: Store().Commit(commit); return CloudResult::Failed;
    case Trouble::ArrivesLater: late.push_back(commit); return CloudResult::Failed;
    case Trouble::ArrivesTwice: break;
  }
  DocumentCommit numbered = commit;
  numbered.sender = Concat("game ", getpid());
  numbered.number = ++sent;
  Store().Commit(numbered);
  return Store().Commit(numbered);
}
