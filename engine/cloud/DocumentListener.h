#pragma once

#include "engine/cloud/DocumentNews.h"
#include "engine/objects/Callback.h"

// Follows one document or one query. Remembers the documents that `hear` was last called with, and calls it again when
// the database reports changes.
class DocumentListener {
 public:
  DocumentListener(DocumentSelection selection, Callback<const DocumentChanges&> hear)
      : selection(std::move(selection)), place(this->selection.Place()), hear(std::move(hear)) {}

  const std::string& Place() const { return place; }
  NewsQuestion Question() const { return {selection, cursor}; }
  bool IsActive() const { return !stopped && hear; }
  void Stop() { stopped = true; }
  void WhenRefused(Callback<> call) { tellRefusal = std::move(call); }

  void NoteChangeIn(std::string_view changed) { stale |= changed == place; }
  // Returns true if the documents should be read now. No other read begins until ApplyNews or ReadLater is called.
  bool TryBeginRead();
  // Call this instead of ApplyNews if the database has left this question out. The documents are then read next time.
  void ReadLater();
  // Takes the answer to a read. Calls `hear` the first time, and then whenever something has changed. A failed read is
  // repeated after a second, a refused one less and less often.
  void ApplyNews(DocumentNews news);
  // Ends the pause after a refusal. Called when the game begins to read as another player, who may be allowed to read
  // this.
  void RetryNow();

 private:
  bool NeedsFullRead(const DocumentNews& news) const;
  void PauseAfter(size_t documents);
  void PauseAfterFailure(CloudResult result);

  DocumentSelection selection;
  std::string place;
  Callback<const DocumentChanges&> hear;
  Callback<> tellRefusal;
  std::vector<Document> heard;
  std::string cursor;
  bool hasHeard = false;
  bool stopped = false;
  bool stale = true;
  bool beingRead = false;
  double notBefore = 0;
  // The present pause between refused reads, in seconds. 0 if reads are not refused.
  double refusalPause = 0;
  // Limits how much is loaded: each document moves this time on by kSecondsPerDocument. While it is more than
  // kMaxBudgetSeconds ahead, nothing is read.
  double budgetUsedUntil = 0;
};
