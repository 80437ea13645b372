#include "engine/cloud/DocumentRef.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/DocumentListener.h"

namespace {

Promise<Document> Single(const Promise<DocumentList>& list, std::string path) {
  return list.Then(Forever(), [path = std::move(path)](const DocumentList& answer) {
    const CloudResult otherwise = answer.IsFound() ? CloudResult::Missing : answer.result;
    return answer.documents.empty() ? Document{otherwise, path} : answer.documents.front();
  });
}

}  // namespace

void Listening::Stop() {
  if (const auto held = listener.lock()) held->Stop();
}

bool Listening::IsActive() const {
  const auto held = listener.lock();
  return held && held->IsActive();
}

void Listening::WhenRefused(Callback<> call) {
  if (const auto held = listener.lock()) held->WhenRefused(std::move(call));
}

DocumentQuery DocumentQuery::Where(std::string_view field, Is test, FieldValue value) const {
  DocumentQuery query = *this;
  query.selection.filters.push_back({std::string(field), test, std::move(value)});
  return query;
}

DocumentQuery DocumentQuery::OrderBy(std::string_view field, Sorted direction) const {
  DocumentQuery query = *this;
  query.selection.order.push_back({std::string(field), direction});
  return query;
}

DocumentQuery DocumentQuery::Limit(int count) const {
  DocumentQuery query = *this;
  query.selection.limit = std::max(count, 0);
  return query;
}

Promise<DocumentList> DocumentQuery::Get() const {
  return client ? client->Get(selection) : AnswerLater(DocumentList{CloudResult::Failed});
}

Promise<DocumentList> DocumentQuery::Await() const {
  if (!client) return AnswerLater(DocumentList{CloudResult::Failed});
  const Promise<DocumentList> answer;
  const auto listening = std::make_shared<Listening>();
  const auto end = [answer, listening](const DocumentList& list) {
    listening->Stop();
    answer.Resolve(list);
  };
  *listening = Listen(Callback<const DocumentChanges&>(
      Forever(), [end](const DocumentChanges& heard) { end({CloudResult::Found, heard.all}); }));
  listening->WhenRefused({Forever(), [end] { end({CloudResult::Refused}); }});
  return answer;
}

Promise<DocumentList> DocumentQuery::GetCached() const {
  return client ? client->GetCached(selection) : AnswerLater(DocumentList{CloudResult::Failed});
}

Listening DocumentQuery::Listen(Callback<const DocumentChanges&> hear) const {
  return client ? client->Listen(selection, std::move(hear)) : Listening();
}

DocumentRef::DocumentRef(DocumentClient* client, std::string_view path) {
  if (!client || !IsDocumentPath(path)) return;
  this->client = client;
  selection = DocumentSelection::Of(std::string(path));
}

std::string DocumentRef::Path() const { return client ? selection.collection + "/" + selection.id : std::string(); }

CollectionRef DocumentRef::In(std::string_view name) const {
  if (name.find('/') != std::string_view::npos) return {};
  return {client, Path() + "/" + std::string(name)};
}

Promise<Document> DocumentRef::Get() const { return Single(DocumentQuery::Get(), Path()); }
Promise<Document> DocumentRef::Await() const { return Single(DocumentQuery::Await(), Path()); }
Promise<Document> DocumentRef::GetCached() const { return Single(DocumentQuery::GetCached(), Path()); }

Promise<CloudResult> DocumentRef::Write(WriteKind kind, Fields fields) const {
  if (!client) return AnswerLater(CloudResult::Failed);
  return client->Write(EnumName(kind), {{kind, Path(), std::move(fields)}});
}

CollectionRef::CollectionRef(DocumentClient* client, std::string_view path) {
  if (!client || !IsCollectionPath(path)) return;
  this->client = client;
  selection.collection = path;
}

DocumentRef CollectionRef::At(std::string_view id) const {
  if (id.find('/') != std::string_view::npos) return {};
  return {client, Path() + "/" + std::string(id)};
}

DocumentRef CollectionRef::AtNewId() const { return client ? At(client->NewId()) : DocumentRef(); }
