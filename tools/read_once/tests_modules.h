// The same for the tests.
#include <gtest/gtest.h>

#include "modules.h"
