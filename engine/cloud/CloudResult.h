#pragma once

#include "engine/objects/Enum.h"

// A read answers Found, Missing, Refused, Offline or Failed. A write answers Done, Refused, Offline or Failed; Update
// also Missing, Create also Exists. Cancelled is for a sign-in or a transaction that was given up.
NAMED_ENUM(CloudResult, Done, Found, Missing, Exists, Refused, Cancelled, Offline, Failed);
