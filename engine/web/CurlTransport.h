#pragma once

#include <memory>

#include "engine/web/WebTransport.h"

// The real network, on one thread that keeps connections open between questions. The library is started on that
// thread too, so no frame pays for it. With `waitInPoll` the first Poll waits for the whole answer: a run without
// workers then sees it in the same frame every time.
std::unique_ptr<WebTransport> MakeCurlTransport(bool waitInPoll);
