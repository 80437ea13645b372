#pragma once

#include <deque>
#include <filesystem>
#include <memory>
#include <set>

#include "engine/cloud/EmbeddedDocuments.h"

// A game's connection to a database that several games share. Saves can go wrong on it.
class BadLine final : public Documents {
 public:
  // What happens to the next save. With NeverArrives, AnswerIsLost and ArrivesLater, the game is told that the save has
  // failed.
  enum class Trouble { None, NeverArrives, AnswerIsLost, ArrivesLater, ArrivesTwice };

  explicit BadLine(std::filesystem::path file) : file(std::move(file)) {}

  void TroubleNext(Trouble trouble) { next = trouble; }
  // Delivers the saves that are still on their way.
  void Deliver();
  // Returns how many requests the game has made. Looking for changes isn't counted, because a real server answers only
  // when there are some.
  int CountRequests() const { return requests; }
  // These two return how often the game has asked for this document by its id, and how often it has written it.
  int CountReads(const std::string& path) const { return int(reads.count(path)); }
  int CountWrites(const std::string& path) const { return int(writes.count(path)); }

  DocumentList Read(const DocumentSelection& selection, const DocumentUser& user) override;
  DocumentNews ReadNews(const DocumentSelection& selection, const DocumentUser& user,
                        const std::string& cursor) override;
  // Counts as one request, as on a real server.
  std::vector<DocumentNews> ReadManyNews(const std::vector<NewsQuestion>& questions, const DocumentUser& user) override;
  std::optional<CloudResult> Commit(const DocumentCommit& commit) override;
  std::string RegisterPlayer(const NewPlayer& player) override { return Store().RegisterPlayer(player); }
  DeedAnswer Perform(const DeedCall& call) override { return Store().Perform(call); }
  std::vector<std::string> TakeChanged(const std::vector<std::string>& places) override;

 private:
  EmbeddedDocuments& Store();
  void NoteRead(const DocumentSelection& selection, const DocumentUser& user);

  std::filesystem::path file;
  std::unique_ptr<EmbeddedDocuments> store;
  Trouble next = Trouble::None;
  std::deque<DocumentCommit> late;
  int64_t sent = 0;
  int requests = 0;
  std::multiset<std::string> reads;
  std::multiset<std::string> writes;
};
