// The continental confederations.
#pragma once

#include "Platform/EnumNames.h"

enum class Confederation { Uefa, Conmebol, Concacaf, Caf, Afc, Ofc };
ENUM_NAMES(Confederation, Uefa, Conmebol, Concacaf, Caf, Afc, Ofc)
