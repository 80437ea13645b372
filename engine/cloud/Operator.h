#pragma once

class DocumentClient;

// Returns a client that no rule restricts, for developers' tools that change other players' documents. In a released
// game or with a server, it has no more rights than a stranger.
DocumentClient& AsOperator();
