// The same for the tests of these rooms.
#include <gtest/gtest.h>

#include "flow.h"
