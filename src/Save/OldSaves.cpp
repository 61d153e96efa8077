// What was once kept differently. These saves are small and rare, so they are rewritten as a
// document tree; a save of today never gets here.
#include "Save/OldSaves.h"

#include <fmt/format.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <iterator>
#include <string>
#include <vector>

#include "Platform/Log.h"

namespace {

using rapidjson::Document;
using rapidjson::Value;
using Allocator = Document::AllocatorType;

// What the step from version 1 on, 2 on, … changed, for the log: not shown. Versions after these
// changed nothing that needs a word.
constexpr const char* kChanges[] = {
    "мир пересобирается, сезон лиги начинается заново.",
    "контракт переведён в сезоны.",
    "конкурент за место в составе появится на старте.",
    "история карьеры начнётся со следующего сезона.",
    "трансферное окно откроется в ближайшем сезоне.",
    "пресса начнёт спрашивать после ближайшего матча.",
    "вехи начислятся по накопленной статистике.",
    "мир пересобирается под страны, сезон начинается заново.",
    "кубки соберутся на старте.",
    "игрок начнёт стареть в ближайшее межсезонье.",
    "неделя разделена на кубковую середину и тур в выходные.",
    "отбор пересчитается по настоящим квотам.",
    "гонка ассистентов начинается с нуля.",
    "мир пересобирается под шесть конфедераций.",
    "отборочный цикл сборных начнётся с ближайшего сезона.",
    "история турниров сборной начнётся со следующего.",
    "врезки между матчами разведены по одной.",
    "игровой номер выдаётся по позиции.",
    "спонсоры, агент и налог с новых доходов.",
    "доверие в клубе заводится по имени игрока.",
    "энергетики и возросший расход энергии.",
    "вложения раскручиваются и растут со временем.",
    "спонсоры пересматривают ставку при переходе.",
    "врезки помнят, когда выпадали.",
    "между сезонами появилось межсезонье.",
    "у сборной появилось своё доверие.",
    "у контракта появились обсуждаемые условия.",
    "за игроком начали следить клубы.",
    "появились отпуск, сборы и лечение.",
    "агента стало можно нанимать.",
    "агент отвечает за неделю в открытом окне.",
    "у тренировки появилась цель накопления.",
    "цель накопления стала планом на три покупки.",
    "у создания карьеры появилось происхождение.",
    "запоминается клуб, в котором начиналась карьера.",
    "ступени покупок отменены, лишнее снимет EnsureWorld.",
    "фланги разведены на стороны, wg -> rw, fullback -> rb.",
    "у сезонов появился раздел «Что было в мире» (у прошлых он останется пустым).",
    "заведён снимок дивизиона для ленты новостей. Первая неделя после загрузки — без новостей о "
    "смене лидера.",
    "заведён маркетолог. У нанятого агента специальность «Рекламщик» перестала действовать.",
    "слабости, мастерство и лицо. Нанятые остаются без изменений.",
    "разговор с руководством и снимок доверия. Идущие карьеры не меняются, стрелка появится со "
    "следующей недели.",
    "тренер клуба. Идущие карьеры получат его при смене клуба или увольнении.",
    "тренера можно уволить.",
    "слежке клуба можно сказать «не интересно».",
    "уровень интереса клуба стал дробным.",
    "в переговорах появился пункт об уходе.",
    "отборов сборных в сезоне стало несколько.",
    "Золотой мяч стал состязанием, у сезонов появилась тройка гонки.",
    "в гонке за Золотой мяч появились амплуа и рейтинг.",
    "покупок переведено в записи — {0}.",
    "быт, здоровье и имидж стали штатом.",
    "вложения стали вкладами на срок.",
    "минуты считаются с ближайшего матча.",
    "неделя стала выбором, тренер и аналитик — своим рынком.",
    "у жизни вне поля появилась летопись.",
    "между репликами в сводке завелось молчание.",
    "«Жизнь» запоминает, что было по карману.",
    "агент работает круглый год; вне окна клуб даёт предварительное согласие.",
    "агенту можно дать поручение; идущим карьерам оно выдаётся пустым.",
    "о ставке торгуются; у лежащих предложений разговора нет, база читается из нынешней ставки.",
    "карьера считает, сколько ушло агентам; у идущих карьер счёт начинается с нуля.",
    "контракты подписываются пальцем; у прошлых контрактов росписи нет и не будет.",
    "заведена ветка «Кондиция», все три строки начинают с сорока; выносливость атрибута не "
    "переносится.",
    "близость поднимают поездки на «Жизни»; карьеры с акцентом «Дом» переведены на тренировку.",
    "у летописи появилась сумма числом; старые записи остаются без сумм — восстанавливать их "
    "неоткуда.",
    "у тренера и аналитика появились личное мастерство и аппетит; уже нанятые остаются прежними.",
    "у штата появились новые умения; уже нанятые и уже подписанные сделки остаются прежними.",
    "у агента и маркетолога появились надёжность и рост; уже нанятые остаются прежними.",
    "у контракта появился спрос клуба; прошлые отрезки старым карьерам не выдумываются.",
    "сезон помнит место в мировой гонке; прожитым сезонам его не выдумываем.",
    "конкурент переезжает в своё состояние («{0}», уровень {1}); состояние и травма начинаются с "
    "нуля.",
    "очередь прокачки убрана, фокус развития остаётся единственной целью.",
    "капитанская повязка стала состоянием. Старым карьерам капитанство не выдумывается — его "
    "посчитают в предсезонку.",
    "у маркетолога появилось поручение. Старым карьерам оно приходит пустым — «без разницы».",
    "у брендов появилась цена по доверию. Старым карьерам дверь достаётся открытой.",
    "бренд предлагает продлиться. Старым контрактам продлений не выдумываем.",
    "карьера помнит встречи с клубами. Прожитым карьерам память достаётся пустой.",
    "репутация — известность «сейчас». След трофеев и цель посчитает загрузка карьеры.",
    "настоящий календарь, неделю выровняет загрузка.",
    "бренды по датам, сроки проставит загрузка.",
};

std::string_view TextOf(const Value& value) {
    return value.IsString() ? std::string_view(value.GetString(), value.GetStringLength())
                            : std::string_view();
}

Value MakeText(std::string_view text, Allocator& memory) {
    return Value(text.data(), static_cast<rapidjson::SizeType>(text.size()), memory);
}

// No save nests deeper than this; a damaged file may, and would fill the stack.
constexpr int kDeepest = 100;

bool NestsTooDeep(std::string_view json) {
    int depth = 0;
    bool inText = false;
    for (size_t i = 0; i < json.size() && depth <= kDeepest; ++i) {
        const char c = json[i];
        if (inText && c == '\\') {
            ++i;
        } else if (c == '"') {
            inText = !inText;
        } else if (!inText) {
            depth += (c == '[' || c == '{') - (c == ']' || c == '}');
        }
    }
    return depth > kDeepest;
}

// Calls the action for every member with that name, wherever it is.
template <class Action>
void ForEvery(Document& save, const char* name, Action action) {
    std::vector<Value*> open{&save};
    while (!open.empty()) {
        Value& value = *open.back();
        open.pop_back();
        if (value.IsArray()) {
            for (Value& element : value.GetArray())
                open.push_back(&element);
        } else if (value.IsObject()) {
            for (auto member = value.MemberBegin(); member < value.MemberEnd(); ++member) {
                if (TextOf(member->name) == name) action(*member);
                open.push_back(&member->value);
            }
        }
    }
}

void Rename(Value::Member& member, const char* name) {
    member.name = Value(rapidjson::StringRef(name));
}

void RenamePositions(Document& save) {
    ForEvery(save, "positionId", [&](Value::Member& member) {
        if (TextOf(member.value) == "wg") member.value = "rw";
        if (TextOf(member.value) == "fullback") member.value = "rb";
    });
}

void ListQualifyingTournaments(Document& save) {
    Allocator& memory = save.GetAllocator();
    ForEvery(save, "qualifyingTournamentId", [&](Value::Member& member) {
        Value list(rapidjson::kArrayType);
        if (!TextOf(member.value).empty()) list.PushBack(member.value, memory);
        member.value = list;
        Rename(member, "qualifyingTournamentIds");
    });
}

// Things were once only their ids.
int MakeOwnedItems(Document& save) {
    Allocator& memory = save.GetAllocator();
    int made = -1;
    ForEvery(save, "ownedLifestyleIds", [&](Value::Member& member) {
        Value items(rapidjson::kArrayType);
        if (member.value.IsArray()) {
            for (Value& id : member.value.GetArray()) {
                if (TextOf(id).empty()) continue;
                Value item(rapidjson::kObjectType);
                item.AddMember("id", id, memory);
                items.PushBack(item, memory);
            }
        }
        made = static_cast<int>(items.Size());
        member.value = items;
        Rename(member, "ownedLifestyle");
    });
    return made;
}

// The rival was once only a name and a level.
std::pair<std::string, int> MakeRival(Document& save) {
    Allocator& memory = save.GetAllocator();
    if (!save.HasMember("career") || !save["career"].IsObject()) return {};
    Value& career = save["career"];
    const bool named = career.HasMember("rivalName"), rated = career.HasMember("rivalOvr");
    const std::string name(named ? TextOf(career["rivalName"]) : "");
    const int ovr = rated && career["rivalOvr"].IsInt() ? career["rivalOvr"].GetInt() : 0;
    if (!name.empty()) {
        Value rival(rapidjson::kObjectType);
        rival.AddMember("name", MakeText(name, memory), memory);
        rival.AddMember("ovr", ovr, memory);
        career.AddMember("rival", rival, memory);
    }
    return {name, ovr};
}

// Takes a save of the version to the next one.
void Step(Document& save, int version) {
    std::string change = version <= std::ssize(kChanges) ? kChanges[version - 1] : "";
    switch (version) {
        case 12:
            ForEvery(save, "euroSlots", [](Value::Member& member) { member.value.SetArray(); });
            break;
        case 37:
            RenamePositions(save);
            break;
        case 48:
            ListQualifyingTournaments(save);
            break;
        case 51: {
            const int made = MakeOwnedItems(save);
            change = made < 0 ? "" : fmt::format(fmt::runtime(change), made);
            break;
        }
        case 65:
            ForEvery(save, "weekFocus", [](Value::Member& member) {
                if (member.value.IsInt() && member.value.GetInt() == 1) member.value = 0;
            });
            break;
        case 72: {
            const auto [name, ovr] = MakeRival(save);
            change = fmt::format(fmt::runtime(change), name, ovr);
            break;
        }
        case 86:
            ForEvery(save, "premiumPerSegment",
                     [](Value::Member& member) { Rename(member, "premiumPerTask"); });
            break;
    }
    if (!change.empty())
        Log::Info(fmt::format("[SaveMigrator] v{} -> v{}: {}", version, version + 1, change));
}

}  // namespace

std::string OldSaves::Rewrite(std::string_view json, int version) {
    if (NestsTooDeep(json)) return {};
    Document save;
    save.Parse<rapidjson::kParseIterativeFlag | rapidjson::kParseFullPrecisionFlag>(json.data(),
                                                                                    json.size());
    if (save.HasParseError() || !save.IsObject()) return {};
    for (; version < FirstReadable; ++version)
        Step(save, version);
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> writer(text);
    save.Accept(writer);
    return {text.GetString(), text.GetSize()};
}
