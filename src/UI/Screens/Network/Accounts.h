// An account of the network as pages show it, by its key (Press/SocialAccounts.h): its picture and
// its name.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"
#include "Press/SocialService.h"
#include "UI/Kit/Portraits.h"

struct Career;

using SocialService::SocialHandle;

// A crest, an emblem or a face. A player wears the shirt of the club that is named. With `faces`,
// no two players share one.
void VideduvorAvatar(Element& parent, const Career& career, const std::string& key,
                     const std::string& clubId = {}, Portraits::UsedFaces* faces = nullptr);
// The name, with its mark when it is known to be true: gold for players, blue for the others.
Element& AccountName(Element& parent, const Career& career, const std::string& key);
