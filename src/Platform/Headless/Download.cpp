#include "Platform/Download.h"

#include "Platform/Files.h"
#include "Platform/Resources.h"

void Download::Fetch(const std::string& path,
                     std::function<void(std::optional<std::string>)> done) {
    done(Files::Read(Resources::PathOf(path)));
}

// Outside of a page all of them are there.
void Download::Bring(const std::string&, std::function<void(bool)> done) {
    done(true);
}
