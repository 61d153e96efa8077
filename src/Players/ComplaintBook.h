// What a program notices while it lives a career: each fault once, with when it was met and what
// had been done before it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Players/AlwaysTrue.h"

struct Complaint {
    std::string what, detail;  // what isn't true, and of whom
    std::string moment;        // when, and what he had done last
};

class ComplaintBook {
public:
    void Did(std::string_view deed);
    void Expect(const Career& career, bool holds, std::string_view what,
                const std::string& detail = {});
    void ExpectWhatIsAlwaysTrue(Career& career);
    void BeginAnew() { memory = {}; }  // with another career

    const std::vector<Complaint>& All() const { return complaints; }

private:
    std::vector<Complaint> complaints;
    std::vector<std::string> lately;  // the last deeds, the newest first
    CareerMemory memory;
};
