#pragma once

#include "engine/cloud/DocumentSelection.h"
#include "engine/cloud/DocumentWrite.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

class CollectionRef;
class DocumentClient;
class DocumentListener;

// The handle of a listener. The listener goes on until Stop is called or its owner is destroyed, even if this handle is
// dropped.
class Listening {
 public:
  Listening() = default;
  explicit Listening(std::weak_ptr<DocumentListener> listener) : listener(std::move(listener)) {}

  void Stop();
  bool IsActive() const;
  // Calls `call` when the database begins to refuse these documents to the player. Without it, the listener is just
  // never called.
  void WhenRefused(Callback<> call);

 private:
  std::weak_ptr<DocumentListener> listener;
};

// A query for documents of a collection. Where, OrderBy and Limit return a new query and do not change this one.
// Comparisons are case-sensitive. Documents that lack a field of a filter or of the order are left out. Documents that
// sort equally come in the alphabetical order of their ids.
// An empty query, for example one with an invalid path, returns Failed.
class DocumentQuery {
 public:
  explicit operator bool() const { return client != nullptr; }

  [[nodiscard]] DocumentQuery Where(std::string_view field, Is test, FieldValue value) const;
  [[nodiscard]] DocumentQuery OrderBy(std::string_view field, Sorted direction = Sorted::Up) const;
  [[nodiscard]] DocumentQuery Limit(int count) const;

  Promise<DocumentList> Get() const;
  // Like Get, but waits for the network, and repeats a failed read until the database answers. For reads in the
  // background that nobody would start again. If the player waits for the answer, call Get and say that it has failed.
  Promise<DocumentList> Await() const;
  // Searches the cache on this device instead of the database. Works without a network.
  Promise<DocumentList> GetCached() const;

  // Calls `hear` in a later frame with all documents that fit, and then whenever they change. `hear` takes a const
  // DocumentChanges&, and is not called while the device is offline.
  template <class O, class F>
  Listening Listen(const O& owner, F hear) const {
    return Listen(Callback<const DocumentChanges&>(owner, std::move(hear)));
  }
  Listening Listen(Callback<const DocumentChanges&> hear) const;

 protected:
  Ref<DocumentClient> client;
  DocumentSelection selection;
};

// Refers to a document by its path, whether or not the document exists. An empty reference, for example one with an
// invalid path, returns Failed.
class DocumentRef : private DocumentQuery {
 public:
  DocumentRef() = default;
  DocumentRef(DocumentClient* client, std::string_view path);

  using DocumentQuery::operator bool;
  const std::string& Id() const { return selection.id; }
  std::string Path() const;
  // Returns a collection below this document.
  CollectionRef In(std::string_view name) const;

  Promise<Document> Get() const;
  Promise<Document> Await() const;
  // Returns the document as this device has last read or written it, even in an earlier run of the game. Offline if it
  // never has.
  Promise<Document> GetCached() const;
  using DocumentQuery::Listen;

  // Replaces all fields. Creates the document if it is missing.
  [[nodiscard]] Promise<CloudResult> Set(Fields fields) const { return Write(WriteKind::Set, std::move(fields)); }
  // Changes only these fields, also inside maps. Creates the document if it is missing.
  [[nodiscard]] Promise<CloudResult> Merge(Fields fields) const { return Write(WriteKind::Merge, std::move(fields)); }
  // Changes only these fields, but replaces a map as a whole. Returns Missing if there is no document.
  [[nodiscard]] Promise<CloudResult> Update(Fields fields) const { return Write(WriteKind::Update, std::move(fields)); }
  // Returns Exists if there is a document already.
  [[nodiscard]] Promise<CloudResult> Create(Fields fields) const { return Write(WriteKind::Create, std::move(fields)); }
  // Returns Done even if the document is missing. Collections below the document stay.
  [[nodiscard]] Promise<CloudResult> Delete() const { return Write(WriteKind::Delete, {}); }

 private:
  Promise<CloudResult> Write(WriteKind kind, Fields fields) const;
};

class CollectionRef : public DocumentQuery {
 public:
  CollectionRef() = default;
  CollectionRef(DocumentClient* client, std::string_view path);

  const std::string& Path() const { return selection.collection; }
  // Returns an empty reference if the id is empty, "." or "..", or contains "/".
  DocumentRef At(std::string_view id) const;
  // Returns a reference to a document that does not exist yet, with a random id.
  DocumentRef AtNewId() const;
};
