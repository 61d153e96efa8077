// The same for the modules that must be fast.
#include "modules.h"
