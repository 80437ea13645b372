#pragma once

class DocumentClient;

// For the developers' tools, which also change what is not their player's: the client that no rule holds back. Outside
// the development build, and behind a server, it is nobody's and is refused like any stranger.
DocumentClient& AsOperator();
