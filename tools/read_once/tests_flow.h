// The same for the tests of these modules.
#include <gtest/gtest.h>

#include "flow.h"
