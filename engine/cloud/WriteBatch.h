#pragma once

#include "engine/cloud/DocumentRef.h"

// Writes that happen in their order, all or none. One to a reference that is none makes the whole answer Failed.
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

//   Documents::Batch().Delete(request).Merge(team, {{"members", FieldValue::Union(id)}}).Commit();
class WriteBatch : public GatheredWrites<WriteBatch> {
 public:
  explicit WriteBatch(DocumentClient* client);

  // Leaves the batch empty.
  [[nodiscard]] Promise<CloudResult> Commit();

 private:
  Ref<DocumentClient> client;
};

//   Documents::Transact([team, id](Transaction& t) {
//     if (t.Get(team)["members"].Items().size() >= kMostMembers) return t.Cancel();
//     t.Update(team, {{"members", FieldValue::Union(id)}});
//   });
class Transaction : public GatheredWrites<Transaction> {
 public:
  // Does not see this transaction's own writes. When a read fails, the transaction ends with that result.
  Document Get(const DocumentRef& at) { return Get(std::vector{at}).front(); }
  // Asked for side by side.
  std::vector<Document> Get(const std::vector<DocumentRef>& places);
  // Nothing is written, and the answer is Cancelled.
  void Cancel() { ending = ending.value_or(CloudResult::Cancelled); }

 private:
  friend class RunningTransaction;
  explicit Transaction(const std::map<std::string, Document>& known) : known(known) {}

  const std::map<std::string, Document>& known;
  std::map<std::string, int64_t> seen;
  // The documents for which the body was left.
  std::vector<std::string> awaited;
  std::optional<CloudResult> ending;
};
