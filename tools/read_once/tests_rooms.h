// The same for the tests.
#include <gtest/gtest.h>

#include "rooms.h"
