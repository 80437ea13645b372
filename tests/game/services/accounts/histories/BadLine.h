#pragma once

#include <deque>
#include <filesystem>
#include <memory>

#include "engine/cloud/EmbeddedDocuments.h"

// A game's way to the documents that it shares with others, on which a save may come to grief.
class BadLine final : public Documents {
 public:
  // What becomes of the next save. The game hears the same of the first three: that it has failed.
  enum class Trouble { None, NeverArrives, AnswerIsLost, ArrivesLater, ArrivesTwice };

  explicit BadLine(std::filesystem::path file) : file(std::move(file)) {}

  void TroubleNext(Trouble trouble) { next = trouble; }
  // What still is on its way gets there now.
  void Deliver();
  // All that the game has asked of it. Looks for changes are none: a server answers them when there is one.
  int CountRequests() const { return requests; }

  DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) override;
  DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                        const std::string& cursor) override;
  std::optional<CloudResult> Commit(const DocumentCommit& commit) override;
  std::string RegisterPlayer(const NewPlayer& player) override { return Store().RegisterPlayer(player); }
  DeedAnswer Perform(const DeedCall& call) override { return Store().Perform(call); }
  std::vector<std::string> TakeChanged(const std::vector<std::string>& places) override;

 private:
  EmbeddedDocuments& Store();

  std::filesystem::path file;
  std::unique_ptr<EmbeddedDocuments> store;
  Trouble next = Trouble::None;
  std::deque<DocumentCommit> late;
  int64_t sent = 0;
  int requests = 0;
};
