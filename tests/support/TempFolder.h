#pragma once

#include "engine/files/TempFolder.h"
