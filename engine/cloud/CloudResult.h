#pragma once

#include "engine/objects/Enum.h"

// How a call to the cloud has ended.
//   Reads: Found, Missing, Refused, Offline or Failed.
//   Writes: Done, Refused, Offline or Failed. An Update can also be Missing, and a Create can be Exists.
//   Cancelled: the player has closed the sign-in, or a transaction or a deed has decided to change nothing.
NAMED_ENUM(CloudResult, Done, Found, Missing, Exists, Refused, Cancelled, Offline, Failed);
