#pragma once

#include "engine/cloud/DocumentSelection.h"
#include "engine/cloud/DocumentWrite.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

class CollectionRef;
class DocumentClient;
class DocumentListener;

// A listener goes on until Stop or the end of its owner, whether or not this handle is kept.
class Listening {
 public:
  Listening() = default;
  explicit Listening(std::weak_ptr<DocumentListener> listener) : listener(std::move(listener)) {}

  void Stop();
  bool IsActive() const;
  // `call` comes each time that the store begins to refuse what is listened to. Otherwise nothing is heard of that.
  void WhenRefused(Callback<> call);

 private:
  std::weak_ptr<DocumentListener> listener;
};

// A value: each step gives a new query. Comparisons are exact and mind letter case; documents that lack a field
// which is filtered or sorted by are left out. Equal ones, and all without OrderBy, come in id order.
// A reference that is none answers Failed to everything.
class DocumentQuery {
 public:
  explicit operator bool() const { return client != nullptr; }

  [[nodiscard]] DocumentQuery Where(std::string_view field, Is test, FieldValue value) const;
  [[nodiscard]] DocumentQuery OrderBy(std::string_view field, Sorted direction = Sorted::Up) const;
  [[nodiscard]] DocumentQuery Limit(int count) const;

  Promise<DocumentList> Get() const;
  // Among the copies that this device holds; needs no network.
  Promise<DocumentList> GetCached() const;

  // `hear` takes a const DocumentChanges&. It is never called inside this call, and only while there is a network.
  template <class O, class F>
  Listening Listen(const O& owner, F hear) const {
    return Listen(Callback<const DocumentChanges&>(owner, std::move(hear)));
  }
  Listening Listen(Callback<const DocumentChanges&> hear) const;

 protected:
  Ref<DocumentClient> client;
  DocumentSelection selection;
};

// The place of a document, whether or not there is one. One that is none answers Failed to everything.
class DocumentRef : private DocumentQuery {
 public:
  DocumentRef() = default;
  DocumentRef(DocumentClient* client, std::string_view path);

  using DocumentQuery::operator bool;
  const std::string& Id() const { return selection.id; }
  std::string Path() const;
  // A collection below this document.
  CollectionRef In(std::string_view name) const;

  Promise<Document> Get() const;
  // As this device last read or wrote it, also in an earlier run; Offline when it never did.
  Promise<Document> GetCached() const;
  using DocumentQuery::Listen;

  // Replaces all fields.
  [[nodiscard]] Promise<CloudResult> Set(Fields fields) const { return Write(WriteKind::Set, std::move(fields)); }
  // Keeps the other fields, also inside maps; creates the document when it is missing.
  [[nodiscard]] Promise<CloudResult> Merge(Fields fields) const { return Write(WriteKind::Merge, std::move(fields)); }
  // Keeps the other fields, but replaces a map as a whole; Missing without a document.
  [[nodiscard]] Promise<CloudResult> Update(Fields fields) const { return Write(WriteKind::Update, std::move(fields)); }
  // Exists when there is one.
  [[nodiscard]] Promise<CloudResult> Create(Fields fields) const { return Write(WriteKind::Create, std::move(fields)); }
  // Done also when it is missing. Collections below it stay.
  [[nodiscard]] Promise<CloudResult> Delete() const { return Write(WriteKind::Delete, {}); }

 private:
  Promise<CloudResult> Write(WriteKind kind, Fields fields) const;
};

class CollectionRef : public DocumentQuery {
 public:
  CollectionRef() = default;
  CollectionRef(DocumentClient* client, std::string_view path);

  const std::string& Path() const { return selection.collection; }
  // None for an id that is empty, "." or "..", or holds "/".
  DocumentRef At(std::string_view id) const;
  // With an id that nobody has used.
  DocumentRef AtNewId() const;
};
