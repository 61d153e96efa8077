// What a file is made of, in 64 hexadecimal digits: two files with the same sum are the same.
#pragma once

#include <string>
#include <string_view>

std::string Sha256(std::string_view bytes);
