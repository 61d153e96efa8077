#pragma once

#include "Data/Content.h"
#include "Platform/Toolkit/Element.h"

namespace Samples {

struct Stand {
    Element& page;
    const Content& content;
    const ClubIdentity& look;

    Element& Row(std::string_view title) const {
        page.NewLabel("gallery__title", title);
        return page.New("gallery__row");
    }
};

void Components(const Stand& stand);
void Art(const Stand& stand);
void SayInEnglish(Element& element);  // what they have written in Russian

}  // namespace Samples
