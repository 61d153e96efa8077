#include "UI/Art/Faces/Cast.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "Platform/Text.h"

// p players by their portrait id · a, m, c agents, marketers and coaches by their place in the list
// · b the reporter · f the family: fathers, mothers, partners, then boy, girl, boy, girl
//
// name, skin, head | hair, its colour | brows, eyes, iris | nose, mouth | beard | age, turn, tilt |
// clothes, colours | marks
constexpr std::string_view kCast = R"(
p1  1  oval   | quiff   brown    | soft  calm   blue  | soft   smirk | none    | 22  1 -3 | kit
p2  2  square | caesar  ink      | thick keen   brown | hawk   calm  | stubble | 26 -1  2 | kit
p3  9  gem    | locs    black    | flat  almond dark  | broad  beam  | goatee  | 24 -1  3 | kit
p4  1  long   | flow    blond    | soft  kind   blue  | long   calm  | short   | 27  1  2 | kit | band
p5  5  heart  | slick   black    | sharp keen   brown | fine   smirk | pencil  | 25  1 -2 | kit | ring
p6  8  round  | crop    black    | short merry  dark  | flat   beam  | none    | 21  1  3 | kit | ears
p7  8  oval   | curls   honey    | arch  wide   hazel | soft   grin  | chin    | 23 -1 -3 | kit | dyed ring
p8  4  heart  | curtain black    | flat  mono   dark  | soft   calm  | none    | 22  1 -2 | kit
p9  3  slim   | waves   dark     | thick sleepy green | hawk   smile | stubble | 24 -1  3 | kit
p10 3  lamp   | bun     black    | bushy keen   brown | long   stern | full    | 28 -1  0 | kit
p11 1  broad  | buzz    brown    | flat  small  grey  | bent   smirk | stubble | 27  1  0 | kit | scar
p12 11 long   | dreads  black    | arch  calm   dark  | broad  full  | short   | 26 -1 -2 | kit | tips
p13 5  oval   | mullet  ink      | thick merry  brown | bulb   grin  | tache   | 25  1  4 | kit
p14 0  round  | fringe  ginger   | soft  wide   green | button grin  | none    | 20 -1 -4 | kit | freckles ears
p15 5  gem    | mane    black    | soft  almond hazel | fine   calm  | boxed   | 26  1  2 | kit
p16 10 oval   | afro    dark     | soft  calm   dark  | broad  warm  | none    | 22 -1  2 | kit
p17 5  square | tousle  black    | thick keen   brown | long   smirk | stubble | 23  1 -3 | kit | mole
p18 8  slim   | rows    black    | sharp almond dark  | flat   stern | strap   | 25  1  0 | kit | band
p19 0  gem    | buzz    blond    | flat  keen   grey  | fine   smirk | none    | 23 -1  0 | kit | dyed ring
p20 6  oval   | part    black    | thick kind   dark  | long   smile | boxed   | 25 -1 -2 | kit
p21 6  broad  | curls   black    | flat  merry  brown | broad  laugh | stubble | 24  1  3 | kit
p22 4  round  | mop     black    | short mono   dark  | button grin  | none    | 20 -1  3 | kit
p23 1  square | slick   sand     | bushy merry  blue  | bulb   smile | tache   | 28  1  1 | kit
p24 10 square | bald    black    | soft  calm   dark  | broad  smile | full    | 28 -1 -2 | kit
p25 1  slim   | shag    brown    | flat  sleepy green | long   smirk | none    | 21 -1 -3 | kit | mole
p26 7  heart  | flow    black    | thick almond dark  | hawk   smile | stubble | 24  1  2 | kit
p27 7  oval   | cloud   dark     | thick calm   hazel | broad  grin  | chin    | 22  1 -2 | kit | freckles
p28 2  lamp   | crop    chestnut | bushy small  blue  | bulb   smile | full    | 28 -1  1 | kit
p29 6  gem    | mohawk  pale     | sharp keen   brown | bent   smirk | chin    | 24 -1 -3 | kit | slit dyed
p30 11 broad  | flat    black    | flat  calm   dark  | flat   full  | none    | 23  1  0 | kit
p31 6  broad  | half    ink      | bushy kind   dark  | broad  smile | goatee  | 25 -1  2 | kit
p32 8  long   | fade    black    | arch  calm   brown | long   smile | pencil  | 26  1 -2 | kit | strip
a0  1  lamp   | recede  grey     | bushy kind   blue  | long   thin  | none    | 62  1  1 | suit coal wine | round
a1  9  oval   | bald    black    | soft  calm   dark  | broad  smile | full    | 45 -1 -2 | open navy white
a2  3  square | slick   black    | thick keen   brown | hawk   smirk | none    | 38  1 -2 | suit navy mustard
a3  4  round  | part    salt     | short mono   dark  | flat   calm  | none    | 55 -1  1 | suit steel navy | wire
a4  0  pear   | horse   ginger   | bushy small  green | bulb   laugh | walrus  | 58 -1  3 | coat olive rust
a5  6  long   | quiff   black    | thick almond dark  | hawk   smile | tache   | 42  1  2 | open plum pink
a6  8  gem    | recede  white    | sharp keen   dark  | flat   stern | walrus  | 60 -1  0 | suit black brick
a7  2  heart  | waves   chestnut | soft  merry  hazel | fine   grin  | stubble | 33  1 -3 | open sand white
a8  7  broad  | turban  black    | bushy kind   dark  | long   warm  | long    | 52  1  0 | suit navy sky
a9  5  oval   | flow    ink      | arch  sleepy brown | bulb   smirk | stubble | 52 -1  2 | open wine sand | pilot sun
a10 1  long   | slick   white    | fine  keen   grey  | hawk   smirk | none    | 66  1 -1 | roll black black | square
a11 8  square | fade    black    | flat  calm   brown | broad  smile | boxed   | 36  1  2 | knit teal white | thick
a12 3  lamp   | bald    ink      | thick small  brown | bent   stern | stubble | 47 -1  0 | coat coal steel | scar
a13 4  slim   | curtain black    | flat  mono   dark  | fine   smirk | none    | 31 -1 -3 | open black white | mole
a14 11 round  | buzz    white    | soft  merry  dark  | broad  beam  | short   | 63  1  3 | suit sand moss | brow
a15 2  gem    | flow    salt     | arch  almond green | long   smile | boxed   | 49  1  1 | open denim white
a16 6  pear   | recede  black    | bushy sleepy brown | bulb   calm  | walrus  | 57 -1 -1 | suit brick navy
a17 1  broad  | caesar  sand     | soft  kind   blue  | button smile | none    | 40 -1  3 | suit moss mustard
a18 5  heart  | bun     dark     | sharp keen   hazel | fine   calm  | full    | 37  1 -2 | open wine black
a19 10 long   | locs    salt     | soft  calm   dark  | broad  warm  | goatee  | 46  1  0 | suit plum mustard | pilot
a20 0  oval   | part    pale     | fine  wide   blue  | fine   thin  | none    | 29  1 -4 | suit steel brick | thick ears
m0  1  slim   | quiff   rose     | fine  wide   blue  | fine   smirk | none    | 29  1 -3 | roll black black | dyed thick
m1  8  heart  | afro    dark     | soft  merry  hazel | soft   grin  | goatee  | 31 -1  3 | hood mustard black | round
m2  4  oval   | bun     black    | flat  mono   dark  | soft   smile | chin    | 33 -1 -2 | tee chalk
m3  3  round  | curls   dark     | thick kind   brown | bulb   laugh | full    | 36  1  3 | knit rust white | thick
m4  0  long   | mop     ginger   | soft  sleepy green | long   calm  | short   | 30  1  2 | open denim white | freckles wire
m5  6  gem    | fade    black    | sharp almond dark  | hawk   smile | boxed   | 35 -1  0 | open pink navy
m6  10 square | rows    black    | arch  calm   dark  | flat   beam  | none    | 28  1 -2 | hood teal white | red
m7  2  lamp   | bald    white    | bushy small  grey  | bulb   thin  | full    | 54 -1  1 | roll steel | brow
m8  5  square | mane    dark     | thick almond hazel | hawk   smile | full    | 34 -1  2 | tee wine | ring
m9  1  broad  | beanie  sand     | thick kind   blue  | button smile | boxed   | 32  1 -3 | knit moss mustard
m10 9  square | dreads  honey    | thick sleepy brown | broad  smirk | goatee  | 30 -1 -2 | tee sky | dyed
m11 4  round  | spikes  blue     | short merry  dark  | button grin  | none    | 26  1  4 | hood plum white | dyed
m12 7  long   | quiff   white    | thick keen   dark  | long   smirk | boxed   | 39 -1 -2 | suit teal rust | dyed
m13 3  slim   | curtain black    | fine  sleepy brown | hawk   pout  | none    | 27 -1  3 | roll brick | pilot sun
m14 11 gem    | bald    black    | flat  calm   dark  | broad  smile | none    | 39  1  0 | roll mustard | teal
m15 2  pear   | comb    grey     | worry kind   green | bulb   smile | walrus  | 61  1  2 | knit sand white | round
m16 0  oval   | slick   pale     | sharp keen   blue  | fine   stern | none    | 41 -1  0 | suit black steel
c0  1  square | caesar  grey     | flat  keen   blue  | bent   stern | stubble | 56  1  0 | zip navy white | cord
c1  10 broad  | bald    white    | thick small  dark  | broad  calm  | goatee  | 48 -1  0 | zip black orange
c2  3  lamp   | cap     salt     | bushy kind   brown | hawk   smile | tache   | 63  1  2 | zip brick white navy
c3  4  square | buzz    black    | flat  mono   dark  | flat   stern | none    | 45 -1  0 | polo white navy | cord
c4  0  round  | cap     ginger   | soft  small  blue  | bulb   grin  | full    | 42 -1  3 | hood moss white chalk
c5  6  oval   | slick   salt     | thick almond dark  | long   calm  | boxed   | 51  1 -1 | zip teal chalk
c6  9  long   | fade    grey     | arch  calm   dark  | broad  warm  | short   | 58  1  2 | polo wine white
c7  2  pear   | horse   brown    | worry kind   brown | bulb   thin  | none    | 55 -1 -2 | tee steel | ears cord
c8  5  gem    | mullet  ink      | sharp keen   hazel | hawk   smirk | tache   | 53 -1  2 | zip sky black
c9  1  long   | flatcap white    | bushy kind   grey  | long   thin  | none    | 71  1  1 | coat olive brick sand
c10 11 slim   | crop    black    | short merry  dark  | flat   beam  | none    | 35  1  3 | tee orange | cord
c11 4  round  | comb    white    | short mono   dark  | button smile | none    | 68 -1  2 | zip steel white | brow
c12 7  broad  | quiff   black    | bushy calm   dark  | broad  smile | walrus  | 49  1 -2 | polo mustard navy
c13 1  gem    | buzz    blond    | flat  keen   blue  | fine   thin  | none    | 37 -1  0 | zip black brick | cord
c14 3  heart  | curls   brown    | thick merry  green | hawk   laugh | stubble | 47  1  4 | hood navy white
c15 8  square | beanie  black    | soft  sleepy brown | broad  calm  | full    | 41 -1 -1 | hood coal rust
c16 0  lamp   | tuft    white    | bushy small  blue  | bulb   stern | none    | 69  1  0 | zip wine white
c17 5  oval   | recede  dark     | sharp almond brown | long   smile | short   | 44 -1  2 | zip moss white
c18 2  broad  | crop    chestnut | soft  kind   hazel | button grin  | stubble | 34  1  3 | polo sky white | freckles
c19 10 gem    | dreads  grey     | arch  calm   dark  | broad  calm  | full    | 54  1 -1 | zip plum mustard
c20 6  pear   | cap     black    | thick sleepy dark  | flat   warm  | none    | 50 -1  1 | tee brick mustard
c21 1  lamp   | flow    grey     | bushy keen   grey  | hawk   smirk | short   | 59  1 -1 | roll navy
c22 1  lamp   | bald    white    | bushy small  blue  | bulb   stern | long    | 66 -1  0 | tee white
c23 3  round  | spikes  dark     | short wide   brown | button smile | none    | 30 -1 -4 | zip orange black
b   2  long   | part    grey     | arch  keen   green | hawk   smirk | none    | 52  1 -3 | coat navy mustard | square
f0  2  square | recede  salt     | bushy kind   brown | long   smile | stubble | 54  1  2 | knit moss white
f1  6  oval   | bald    black    | thick calm   dark  | bulb   warm  | full    | 50 -1 -2 | polo denim white
f2  9  round  | crop    grey     | soft  merry  dark  | broad  beam  | short   | 57  1  2 | knit rust white | brow
f3  4  long   | part    salt     | flat  kind   dark  | soft   calm  | tache   | 49 -1  1 | open steel white
f4  1  oval   | bob     chestnut | soft  kind   green | soft   warm  | none    | 48 -1  2 | blouse brick | woman
f5  6  heart  | wavy    black    | arch  almond brown | long   smile | none    | 46  1 -2 | blouse teal | woman
f6  9  round  | updo    black    | soft  merry  dark  | flat   beam  | none    | 52 -1 -2 | blouse mustard | woman
f7  4  gem    | pixie   grey     | fine  calm   dark  | fine   calm  | none    | 55  1  1 | roll wine | woman red
f8  1  heart  | long    blond    | soft  wide   blue  | fine   smile | none    | 25  1  3 | tee sky | woman
f9  8  gem    | braids  black    | arch  almond brown | soft   warm  | none    | 26 -1 -2 | blouse rust | woman ring
f10 4  oval   | bangs   black    | flat  mono   dark  | button smile | none    | 24  1 -2 | knit pink white | woman
f11 5  heart  | tail    dark     | arch  almond hazel | fine   smile | none    | 27 -1  2 | tee plum | woman
f12 2  child  | mop     brown    | soft  wide   blue  | button grin  | none    |  8 -1  4 | tee mustard
f13 8  child  | puffs   black    | soft  wide   dark  | button beam  | none    |  7  1 -3 | tee pink
f14 6  child  | curls   black    | thick merry  dark  | button smirk | none    | 10  1  3 | hood teal white
f15 1  child  | pigs    ginger   | fine  merry  green | button smile | none    |  9 -1 -3 | tee denim | freckles
)";

namespace {

using Words = std::vector<std::string_view>;

Words Split(std::string_view text, char separator) {
    Words words;
    while (!text.empty()) {
        const size_t end = std::min(text.find(separator), text.size());
        if (end > 0 || separator != ' ') words.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return words;
}

int Whole(std::string_view word) {
    return std::atoi(std::string(word).c_str());
}

uint32_t MarkCalled(std::string_view name) {
    static constexpr Pieces::Named<Mark> kMarks[] = {
        {"freckles", kFreckles}, {"mole", kMole},    {"scar", kScar}, {"slit", kSlit},
        {"strip", kStrip},       {"ring", kRing},    {"band", kBand}, {"dyed", kDyed},
        {"tips", kTips},         {"ears", kBigEars}, {"cord", kCord}, {"sun", kSunglasses},
        {"woman", kWoman}};
    return Pieces::Find(kMarks, name);
}

Person Read(std::string_view row) {
    std::array<Words, 8> cells;
    size_t cell = 0;
    for (std::string_view text : Split(row, '|'))
        cells.at(cell++) = Split(text, ' ');
    const auto& [who, hair, eyes, mouth, beard, pose, clothes, marks] = cells;
    const auto cloth = [&clothes = clothes](size_t place) {
        return place < clothes.size() ? Pieces::ClothCalled(clothes[place]) : Rgba{};
    };
    Person person{.name = std::string(who.at(0)),
                  .skin = Whole(who.at(1)),
                  .head = &Pieces::HeadCalled(who.at(2)),
                  .hair = &Pieces::HairCalled(hair.at(0)),
                  .tone = &Pieces::ToneCalled(hair.at(1)),
                  .brows = &Pieces::BrowsCalled(eyes.at(0)),
                  .eyes = &Pieces::EyesCalled(eyes.at(1)),
                  .iris = &Pieces::IrisCalled(eyes.at(2)),
                  .nose = &Pieces::NoseCalled(mouth.at(0)),
                  .mouth = &Pieces::MouthCalled(mouth.at(1)),
                  .beard = &Pieces::BeardCalled(beard.at(0)),
                  .age = Whole(pose.at(0)),
                  .turn = static_cast<float>(Whole(pose.at(1))),
                  .tilt = static_cast<float>(Whole(pose.at(2))),
                  .clothes = &Pieces::ClothesCalled(clothes.at(0)),
                  .own = cloth(1),
                  .second = cloth(2),
                  .hat = cloth(clothes.size() > 3 ? 3 : 2),
                  .wearsClubKit = clothes.size() == 1};
    for (std::string_view mark : marks) {
        if (const Glasses* glasses = Pieces::GlassesCalled(mark))
            person.glasses = glasses;
        else
            person.marks |= MarkCalled(mark);
    }
    return person;
}

}  // namespace

const Person& PersonCalled(std::string_view name) {
    static const std::vector<Person> people = [] {
        std::vector<Person> all;
        for (std::string_view row : Split(kCast, '\n'))
            if (!row.empty()) all.push_back(Read(row));
        return all;
    }();
    for (const Person& person : people)
        if (person.name == name) return person;
    Pieces::FailToFind(name);
}
