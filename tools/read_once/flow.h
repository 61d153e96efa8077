// What every room from the flow up reads beside: the open career with its records.
#include "rooms.h"

#include "Flow/Career.h"
