#include "UI/Screens/Pages.h"

const PageList& AllPages() {
    static const PageList pages;
    return pages;
}
