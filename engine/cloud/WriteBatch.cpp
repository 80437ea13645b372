/*
 * Hands the gathered writes to the client as one operation and leaves the batch empty for new
 * ones; without a client, the writes stay and the answer is Failed.
 */
#include "engine/cloud/WriteBatch.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"

WriteBatch::WriteBatch(DocumentClient* client) : client(client) {}

Promise<CloudResult> WriteBatch::Commit() {
  return client ? client->Write("Batch", std::exchange(writes, {})) : AnswerLater(CloudResult::Failed);
}
