#include "UI/Screens/Shell/OwnFiles.h"

#include "Core/L.h"

std::string OwnFiles::NotWritten() {
    return L::T("Не удалось создать файл — проверь доступ к папке и место на телефоне.");
}

std::string OwnFiles::NotRead(const std::string& name) {
    return L::F("{0} — файл не читается. Если он в облаке, проверь интернет.", name);
}
