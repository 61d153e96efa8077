// The notice of a new chapter: which terms it tells for which kind of contract.
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/TransferNotice.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Deals/NewChapterPage.h"

using Kind = TransferNotice::Kind;

class ChapterTest : public ScreenTest {
protected:
    void Tell(Kind kind) {
        TransferNotice notice;
        notice.kind = kind;
        notice.fromClubId = Shipped().world.countries.front().divisions.front().clubs[0].id;
        notice.terms.clubId = data.career.clubId;
        notice.terms.wagePerWeek = 4600;
        notice.terms.loyaltyBonus = 900;
        notice.terms.releaseFee = 9'800'000;
        notice.previousWage = 3100;
        notice.until = "30 июня 2031";
        notice.news = {"Цена велика."};
        GameFlow::QueueNotice(*career.career, std::move(notice));
    }
    bool Shows(std::string_view text) {
        return root.FindClass("page--chapter")->WholeText().find(text) != std::string::npos;
    }
};

TEST_F(ChapterTest, EachKindTellsItsOwnTerms) {
    struct Case {
        Kind kind;
        const char *title, *way;
        bool fee, before, release, seam;
    };
    for (const Case& one :
         {Case{Kind::Transfer, "ПЕРЕХОД", "В новый", true, false, true, true},
          Case{Kind::Renewal, "ПРОДЛЁН", "Продолжить", false, true, true, false},
          Case{Kind::Loan, "АРЕНДА", "В новый", false, false, false, true},
          Case{Kind::LoanReturn, "ВОЗВРАЩЕНИЕ", "Продолжить", false, true, true, true}}) {
        Tell(one.kind);
        career.Open<NewChapterPage>();
        EXPECT_TRUE(Shows(one.title));
        EXPECT_TRUE(Shows(one.way)) << one.title;
        EXPECT_EQ(Shows("Бесплатный переход"), one.fee) << one.title;
        EXPECT_EQ(Shows("Раньше: "), one.before) << one.title;
        EXPECT_EQ(Shows("Сумма выкупа"), one.release) << one.title;
        EXPECT_EQ(root.FindClass("chapter__half--new") != nullptr, one.seam) << one.title;
        EXPECT_TRUE(Shows("Не предусмотрены")) << "loyalty is no bonus for playing";
        EXPECT_TRUE(Shows("Цена велика."));
        EXPECT_TRUE(career.Back());
        EXPECT_EQ(career.Top()->Name(), "chapter") << "the key doesn't skip it";
        ASSERT_TRUE(screen.Click("chapter-go"));
        EXPECT_FALSE(GameFlow::PendingTransferNotice(*career.career));
        EXPECT_EQ(career.Top(), nullptr);
        screen.Wait(0.1);
    }
}
