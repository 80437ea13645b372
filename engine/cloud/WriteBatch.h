#pragma once

#include "engine/cloud/DocumentRef.h"

// Collects writes, which are then carried out in their order, all or none. If one of the references is empty, all of
// them fail.
template <class Self>
class GatheredWrites {
 public:
  Self& Set(const DocumentRef& at, Fields fields) { return Add(WriteKind::Set, at, std::move(fields)); }
  Self& Merge(const DocumentRef& at, Fields fields) { return Add(WriteKind::Merge, at, std::move(fields)); }
  Self& Update(const DocumentRef& at, Fields fields) { return Add(WriteKind::Update, at, std::move(fields)); }
  Self& Create(const DocumentRef& at, Fields fields) { return Add(WriteKind::Create, at, std::move(fields)); }
  Self& Delete(const DocumentRef& at) { return Add(WriteKind::Delete, at, {}); }

 protected:
  std::vector<DocumentWrite> writes;

 private:
  Self& Add(WriteKind kind, const DocumentRef& at, Fields fields) {
    writes.push_back({kind, at.Path(), std::move(fields)});
    return static_cast<Self&>(*this);
  }
};

// Writes several documents at once, all or none:
//   Documents::Batch().Delete(request).Merge(team, {{"members", FieldValue::Union(id)}}).Commit();
class WriteBatch : public GatheredWrites<WriteBatch> {
 public:
  explicit WriteBatch(DocumentClient* client);

  // Sends the writes and empties the batch.
  [[nodiscard]] Promise<CloudResult> Commit();

 private:
  Ref<DocumentClient> client;
};

// Reads and writes documents in the function that is passed to Documents::Transact:
//   Documents::Transact([team, id](Transaction& t) {
//     if (t.Get(team)["members"].Items().size() >= kMaxMembers) return t.Cancel();
//     t.Update(team, {{"members", FieldValue::Union(id)}});
//   });
class Transaction : public GatheredWrites<Transaction> {
 public:
  // Returns the document as it is stored, without this transaction's own writes. If it cannot be read, the transaction
  // ends with that result.
  Document Get(const DocumentRef& at) { return Get(std::vector{at}).front(); }
  // Reads several documents at once, instead of one after the other.
  std::vector<Document> Get(const std::vector<DocumentRef>& places);
  // Makes the transaction return Cancelled and write nothing.
  void Cancel() { ending = ending.value_or(CloudResult::Cancelled); }

 private:
  friend class RunningTransaction;
  explicit Transaction(const std::map<std::string, Document>& known) : known(known) {}

  const std::map<std::string, Document>& known;
  std::map<std::string, int64_t> seen;
  // The documents that the function has asked for but that have not been read yet.
  std::vector<std::string> awaited;
  std::optional<CloudResult> ending;
};
