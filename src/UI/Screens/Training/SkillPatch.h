// What a skill is known by: a patch, sewn on the sleeve once it plays.
#pragma once

#include "Platform/Toolkit/Element.h"

struct PerkDef;

enum class PatchLook { Free, Locked, Owned, Playing };
Element& SkillPatch(Element& parent, const PerkDef* skill, PatchLook look);
