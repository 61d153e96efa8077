// The same for the rooms that must be fast.
#include "rooms.h"
