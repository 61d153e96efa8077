// A career of twenty seasons in a whole world, as big as saves get: what the save measurements and
// tests work on. Its names and numbers mean nothing.
#pragma once

#include <memory>

#include "Records/SaveData.h"

std::unique_ptr<SaveData> MakeGrownCareer();
