#pragma once

#include "engine/cloud/DocumentSelection.h"
#include "engine/objects/Callback.h"

// Remembers what one listener has heard, and tells him how a fresh reading differs from it.
class DocumentListener {
 public:
  DocumentListener(DocumentSelection selection, Callback<const DocumentChanges&> hear)
      : selection(std::move(selection)), hear(std::move(hear)) {}

  const DocumentSelection& Selection() const { return selection; }
  bool IsActive() const { return !stopped && hear; }
  void Stop() { stopped = true; }

  void NoteChangeIn(std::string_view collection) { stale |= collection == selection.collection; }
  // True when it should be read now; it then counts as being read until Hear.
  bool TakeTurn();
  // A reading that failed is tried again a little later.
  void Hear(DocumentList reading);

 private:
  DocumentSelection selection;
  Callback<const DocumentChanges&> hear;
  std::optional<std::vector<Document>> heard;
  bool stopped = false;
  bool stale = true;
  bool beingRead = false;
  double notBefore = 0;
};
