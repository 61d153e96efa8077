// Only Turkish writes the capital of "i" with its dot. Names keep the capitals of their home, so a
// text that is one says so, wherever it stands, and within a sentence they are marked.
#pragma once

struct WorldDef;

namespace ForeignNames {

// Called whenever the game speaks another language, or a pack may have named Turkish clubs.
void Watch(const WorldDef& world);

}  // namespace ForeignNames
