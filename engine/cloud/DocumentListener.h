#pragma once

#include "engine/cloud/DocumentNews.h"
#include "engine/objects/Callback.h"

// Remembers what one listener has heard, and tells him what the store's news change of it.
class DocumentListener {
 public:
  DocumentListener(DocumentSelection selection, Callback<const DocumentChanges&> hear)
      : selection(std::move(selection)), place(this->selection.Place()), hear(std::move(hear)) {}

  const DocumentSelection& Selection() const { return selection; }
  const std::string& Place() const { return place; }
  const std::string& Cursor() const { return cursor; }
  bool IsActive() const { return !stopped && hear; }
  void Stop() { stopped = true; }
  void WhenRefused(Callback<> call) { tellRefusal = std::move(call); }

  void NoteChangeIn(std::string_view changed) { stale |= changed == place; }
  // True when it should be read now; it then counts as being read until Hear.
  bool TryBeginRead();
  // A reading that failed is tried again a little later, and one that was refused ever more seldom.
  void ApplyNews(DocumentNews news);
  // As another player, who may be let in.
  void RetryNow();

 private:
  bool CutsWhatWasHeard(const DocumentNews& news) const;
  void RestAfter(size_t documents);
  void RestAfterFailure(CloudResult result);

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
  // 0 unless the store refuses him.
  double refusalRest = 0;
  // Until then he has heard what is loaded in that time.
  double paidUntil = 0;
};
