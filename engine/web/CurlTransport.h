#pragma once

#include <memory>

#include "engine/web/WebTransport.h"

// Sends requests to the real network. They run on one thread, which keeps connections open between them. curl is also
// started there, so that no frame has to wait for it. The thread ends when the transport and all its transfers are
// deleted.
// If `waitInPoll` is true, the first Poll waits for the whole answer. A run without workers then gets it in the same
// frame every time.
std::shared_ptr<WebTransport> MakeCurlTransport(bool waitInPoll);
