#include "UI/Screens/Network/Messages.h"

#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/SponsorService.h"
#include "Flow/Career.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Platform/Lists.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "Press/SocialMessages.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Network/Accounts.h"
#include "UI/Screens/Page.h"
#include "World/ScorerService.h"

using namespace Parts;
using Kind = SocialMessageKind;

namespace {

// Whose account writes; empty for whoever has none.
std::string AccountOf(const SocialMessage& message, const Career& career) {
    switch (message.kind) {
        case Kind::Journalist:
            return SocialAccounts::OwnOutlet(GameFlow::NewsroomOf(career));
        case Kind::ClubCharity:
            return SocialAccounts::Club(career.state.clubId);
        case Kind::AgentRumor:
        case Kind::Sponsor:
            return {};
        default:
            return message.sender.empty() ? "" : SocialAccounts::Player(message.sender);
    }
}

std::string SenderOf(const SocialMessage& message, const Career& career) {
    if (message.kind == Kind::Fan || message.kind == Kind::Blogger)
        return SocialHandle(message.sender);
    if (message.kind == Kind::Journalist || message.kind == Kind::ClubCharity)
        return SocialAccounts::Name(AccountOf(message, career), GameFlow::NewsroomOf(career));
    return message.sender;
}

// A team-mate wears the club's shirt for as long as he plays there.
std::string ClubOf(const SocialMessage& message, const Career& career) {
    const std::string& own = career.state.clubId;
    const auto& squad = ScorerService::SquadOf(career.data.world, own);
    const bool mate =
        FirstOf(squad, [&](const ScorerState* player) { return player->name == message.sender; });
    return mate ? own : "";
}

// No two strangers share a face, but whoever asked for money has his own when he pays it back.
int StrangersFace(Kind kind, int heroPortraitId) {
    const bool owes = kind == Kind::LoanBack || kind == Kind::LoanLost;
    const int face = 1 + 2 * static_cast<int>(owes ? Kind::LoanAsk : kind);
    return face == heroPortraitId ? face + 1 : face;
}

void AddSenderPicture(Element& parent, const SocialMessage& message, const Career& career) {
    const auto& agent = career.state.agent;
    const SponsorDef* brand = SponsorService::Find(career.content.sponsors, message.subject);
    if (message.kind == Kind::Sponsor && brand)
        parent.New<OutletBadge>(OutletBadge::BrandKey(*brand), message.sender, true);
    else if (message.kind == Kind::AgentRumor)
        Portraits::RenderStaffPortrait(
            FaceTile(parent), PeopleRole::Agent,
            Portraits::StaffPlace(PeopleRole::Agent, message.sender),
            agent && agent->name == message.sender ? agent->ageYears : 0);
    else if (const std::string account = AccountOf(message, career); !account.empty())
        VideduvorAvatar(parent, career, account, ClubOf(message, career));
    else
        Portraits::RenderPlayerPortrait(FaceTile(parent),
                                        StrangersFace(message.kind, career.hero.portraitId));
}

void AddAnswers(Element& card, const SocialMessage& message, Career& career,
                const std::string& name, const std::function<void(int)>& answer) {
    const bool sponsor = message.kind == Kind::Sponsor;
    const int64_t amount = sponsor ? GameFlow::SponsorPostPay(career, message)
                                   : SocialMessages::PayCost(message, career.data);
    const std::string whyNot = !sponsor     ? SocialMessages::WhyNot(message, career.data)
                               : amount > 0 ? std::string()
                                            : std::string(L::T("Этот договор закончился"));
    if (!whyNot.empty()) Label(*card.FindClass("message__said"), Type::Note, whyNot, Tone::Warn);
    Element& answers = Stubs(card);
    for (const int one : {SocialMessages::Accept, SocialMessages::Decline}) {
        const bool accepts = one == SocialMessages::Accept;
        Stub(answers, SocialMessages::AnswerLabel(message, one), [answer, one] { answer(one); },
             {.enabled = !accepts || whyNot.empty(),
              .note = accepts && amount > 0 ? (sponsor ? "+" : "−") + Money::Format(amount) : ""})
            .name = name + std::to_string(one);
    }
}

}  // namespace

void AddMessages(Element& body, const Desk& desk, int& answered) {
    Career& career = desk.career;
    const Newsroom room = GameFlow::NewsroomOf(career);
    const StableList<SocialMessage>& messages = career.hero.social.messages;
    if (messages.empty())
        Empty(body, L::T(SocialLabels::NoMessages),
              L::T("Сюда пишут партнёры по команде, журналисты, болельщики и спонсоры."));
    const int fresh = std::exchange(answered, -1);
    for (size_t i = messages.size(); i-- > 0;) {
        const SocialMessage& message = messages[i];
        const bool waits = message.answer < 0;
        const std::string kind = SocialMessages::KindLabel(message.kind);
        const std::string sender = SenderOf(message, career);

        Element& card = body.New(waits ? "message message--new" : "message");
        AddSenderPicture(card, message, career);
        Element& who = card.New("message__who");
        Label(who, waits ? Type::Name : Type::Head, sender.empty() ? kind : sender);
        if (!sender.empty()) Label(who, Type::Note, kind);
        if (waits) card.New("dot");

        Element& said = card.New("message__said");
        Label(said, Type::Body, SocialMessages::Text(message, room));
        const int64_t fee =
            message.kind == Kind::Sponsor && waits ? GameFlow::SponsorPostPay(career, message) : 0;
        const int64_t back = message.kind == Kind::LoanBack ? message.cost : 0;
        if (fee + back > 0)
            Label(said, Type::Strong, (back > 0 ? "+" : "") + Money::Format(fee + back),
                  Tone::Good);

        const int index = static_cast<int>(i);
        if (waits) {
            AddAnswers(card, message, career, "tl-message-" + std::to_string(i) + "-",
                       [desk, &message, &answered, index](int answer) {
                           if (GameFlow::AnswerMessage(desk.career, message, answer))
                               answered = index;
                           desk.Refill();
                       });
            continue;
        }
        Element& own =
            Label(card, Type::Head, SocialMessages::AnswerLabel(message, message.answer));
        own.AddClass("message__answer slab");
        if (index == fresh) UiMotion::Pop(own, 1.05f, 240);
        if (const std::string response = SocialMessages::Response(message); !response.empty())
            Label(card.New("message__said"), Type::Body, response);
    }
}
