// "Подписаться" beside an account of the network, or the way back.
#pragma once

#include <functional>
#include <string>

class Element;
struct Career;

// By the account's key (Press/SocialAccounts.h). `changed`: more than the button shows it.
void VideduvorFollow(Element& parent, Career& career, const std::string& key,
                     const std::function<void()>& changed = {});
