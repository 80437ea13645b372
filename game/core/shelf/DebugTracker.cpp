/*
 * Makes DebugMsg callable by its name, and passes the given text to the log at info level.
 */
#include "game/core/shelf/DebugTracker.h"

#include "engine/objects/Log.h"

REGISTER(DebugTracker);

void DebugTracker::Describe(Description<DebugTracker>& type) { type.Call("DebugMsg", &DebugTracker::DebugMsg); }

void DebugTracker::DebugMsg(const std::string& MethodName) { Log::Info(MethodName); }
