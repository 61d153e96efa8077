// Layouts: trees written as XML in ui/. Each call makes a fresh tree.
//
//     <panel name="hub" class="screen">
//         <label class="hub__title" text="Неделя"/>
//         <button name="play" class="card__move"><label text="Играть"/></button>
//         <scroll name="hub-list"/> <scroll across="yes"/>
//         <field name="first-name" placeholder="Имя" keyboard="latin" most="25"/>
//         <slider least="17" most="35" step="1"/>
//         <foldout name="more" title="Подробнее"> … </foldout>
//         <panel class="shine" touch="no"/>
//         <include layout="career/pause"/>
//     </panel>
//
// Texts are Russian source texts; whoever shows the tree translates it.
#pragma once

#include <string_view>

#include "Platform/Toolkit/Element.h"

namespace Layout {

// An empty element, and an error in the log, when there is no such layout or it is broken.
Ref<> Load(std::string_view name);  // "career/hub"
Ref<> Parse(std::string_view xml, std::string_view name = "layout");

}  // namespace Layout
