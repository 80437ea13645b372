#include "engine/cloud/WriteBatch.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"

WriteBatch::WriteBatch(DocumentClient* client) : client(client) {}

Promise<CloudResult> WriteBatch::Commit() {
  return client ? client->Write("Batch", std::exchange(writes, {})) : AnswerLater(CloudResult::Failed);
}

Document Transaction::Get(const DocumentRef& at) {
  Document document = at ? client.ReadNow(at.Path()) : Document{CloudResult::Failed};
  if (document.IsFound() || document.result == CloudResult::Missing) {
    seen.emplace(document.path, document.version);
  } else {
    ending = document.result;
  }
  return document;
}
