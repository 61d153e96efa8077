/*
 * Builds the url() value of a style sheet for a picture's name.
 */
#include "UI/Art/Pictures.h"

std::string Pictures::Url(std::string_view name, std::string_view ending) {
    return "url(\"pictures/" + std::string(name) + "." + std::string(ending) + "\")";
}
