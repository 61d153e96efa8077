// Only Turkish writes the capital of "i" with a dot. So that other names keep theirs, a text that
// is a name says its language, and names within a sentence are marked.
#pragma once

struct WorldDef;

namespace ForeignNames {

// Called whenever the game speaks another language, or a pack may have named Turkish clubs.
void Watch(const WorldDef& world);

}  // namespace ForeignNames
