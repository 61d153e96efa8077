// What every module from the flow on reads, too: the open career with its records.
#include "modules.h"

#include "Flow/Career.h"
