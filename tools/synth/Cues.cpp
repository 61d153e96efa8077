#include "Cues.h"

#include <array>
#include <span>

#include "Room.h"

// ---- Voices: what the strings of a throat give, shaped by its mouth ----

struct Vowel {
    double first, second, third;  // where the mouth rings, in hertz
};
constexpr Vowel kAh{720, 1180, 2500}, kOh{470, 820, 2400}, kOo{340, 700, 2300},
    kEh{560, 1750, 2500};

static Vowel Between(const Vowel& from, const Vowel& to, double share) {
    return {std::lerp(from.first, to.first, share), std::lerp(from.second, to.second, share),
            std::lerp(from.third, to.third, share)};
}

struct Voice {
    double start, seconds;
    double pitch, rise;  // hertz, and how many semitones it goes up until the end
    Vowel from, to;
    double attack, loud, breath, place;
};

static void Sing(const Voice& voice, Sound& into, Chance& chance) {
    Filter mouth[3];
    const auto first = static_cast<size_t>(voice.start * kRate);
    const double sway = chance.Between(4, 6), size = chance.Between(0.92, 1.12);
    double phase = chance.Next();
    Vowel vowel = voice.from;
    for (size_t i = 0; static_cast<double>(i) < voice.seconds * kRate; ++i) {
        const double t = static_cast<double>(i) / kRate, done = t / voice.seconds;
        if (i % 64 == 0) vowel = Between(voice.from, voice.to, done);
        phase += voice.pitch *
                 std::exp2((voice.rise * done + 0.3 * std::sin(kTurn * sway * t)) / 12) / kRate;
        if (phase >= 1) phase -= 1;
        const double throat = std::exp(-phase * 9) - 0.11 + voice.breath * chance.Around(1);
        mouth[0].Step(throat, vowel.first * size, 6);
        mouth[1].Step(throat, vowel.second * size, 8);
        mouth[2].Step(throat, vowel.third * size, 9);
        const double level = std::min(1.0, t / voice.attack) * std::min(1.0, 2.2 * (1 - done));
        into.Put((first + i) % into.Size(),
                 voice.loud * level * (mouth[0].band + 0.6 * mouth[1].band + 0.25 * mouth[2].band),
                 voice.place);
    }
}

static void Clap(double at, double loud, Sound& into, Chance& chance) {
    Filter hands;
    const double tone = chance.Between(900, 1900), place = chance.Around(0.9);
    for (size_t i = 0; i < kRate / 20; ++i) {
        hands.Step(chance.Around(1), tone, 1.4);
        into.Put((static_cast<size_t>(at * kRate) + i) % into.Size(),
                 loud * hands.band * std::exp(-static_cast<double>(i) / (0.007 * kRate)), place);
    }
}

// Thousands far away are a soft roar; only some of them are heard as people.
static void Roar(Sound& into, double attack, double seconds, double loud, const Vowel& vowel,
                 Chance& chance) {
    for (int side = 0; side < 2; ++side) {
        Filter mouths[2];
        std::vector<float>& out = side ? into.right : into.left;
        for (size_t i = 0; i < into.Size(); ++i) {
            const double t = static_cast<double>(i) / kRate, noise = chance.Around(1);
            mouths[0].Step(noise, vowel.first, 1.1);
            mouths[1].Step(noise, vowel.second * 1.1, 1.3);
            const double level =
                std::min(1.0, t / attack) * std::exp(-std::max(0.0, t - attack) / seconds);
            out[i] += static_cast<float>(loud * level * (mouths[0].band + 0.5 * mouths[1].band));
        }
    }
}

// ---- The crowd ----

struct Shout {
    double seconds, attack;
    int voices, claps;
    double pitch, rise;
    Vowel from, to;
};

static Sound Crowd(const Shout& shout, uint32_t seed) {
    Chance chance(seed);
    Sound crowd(shout.seconds);
    for (int i = 0; i < shout.voices; ++i) {
        const double start = shout.attack * chance.Next() * chance.Next();
        const double octave = chance.Next() < 0.3 ? 1.7 : 1;
        Sing({start, (shout.seconds - start - 0.3) * chance.Between(0.45, 0.95),
              shout.pitch * octave * chance.Between(0.75, 1.35), shout.rise + chance.Around(1.5),
              shout.from, shout.to, chance.Between(0.05, 0.2), chance.Between(0.3, 1), 0.25,
              chance.Around(0.95)},
             crowd, chance);
    }
    for (int i = 0; i < shout.claps; ++i)
        Clap(chance.Between(0.5, shout.seconds - 0.4), 1.2 * chance.Next(), crowd, chance);
    Roar(crowd, shout.attack, shout.seconds * 0.3, 9, shout.to, chance);
    crowd.Add(Reverberation(crowd, 1.6, 0.45), 0.9);
    for (size_t i = 0; i < crowd.Size(); ++i) {  // ends in silence
        const double left = static_cast<double>(crowd.Size() - i) / (0.35 * shout.seconds * kRate);
        const double out = left < 1 ? left * left * (3 - 2 * left) : 1;
        crowd.left[i] *= static_cast<float>(out);
        crowd.right[i] *= static_cast<float>(out);
    }
    return crowd;
}

// ---- The stadium: a loop ----

constexpr double kStadium = 30;  // seconds

// How full the ground's throat is: from nearly still to a wave that runs round it, without a seam.
static double Swell(double t) {
    const double turn = kTurn * t / kStadium;
    const double wave = 0.5 * std::sin(3 * turn) + 0.35 * std::sin(7 * turn + 1) +
                        0.3 * std::sin(11 * turn + 4) + 0.2 * std::sin(23 * turn + 2);
    return std::exp2(1.5 * wave);
}

// What a whole stand does together: a note or a clap on a beat.
struct Beat {
    double at, length;  // in beats
    int note;           // semitones above the first; a clap where the length is 0
};

static void Together(std::span<const Beat> beats, double start, double beat, int people,
                     double pitch, Sound& into, Chance& chance) {
    const double stand = chance.Around(0.6);
    for (int person = 0; person < people; ++person) {
        const double late = chance.Between(0, 0.06), loud = chance.Between(0.4, 1),
                     place = std::clamp(stand + chance.Around(0.4), -1.0, 1.0),
                     own = pitch * (chance.Next() < 0.25 ? 2 : 1) * chance.Between(0.98, 1.02);
        for (const Beat& one : beats) {
            const double at = start + one.at * beat + late + chance.Around(0.015);
            if (one.length == 0)
                Clap(at, 1.5 * loud, into, chance);
            else
                Sing({at, one.length * beat, own * std::exp2(one.note / 12.0), 0, kOh, kAh, 0.04,
                      0.8 * loud, 0.22, place},
                     into, chance);
        }
    }
}

static void Talk(Sound& into, Chance& chance) {
    constexpr Vowel kSpoken[] = {kAh, kOh, kOo, kEh};
    const auto any = [&] { return kSpoken[static_cast<int>(chance.Next() * 4)]; };
    for (int person = 0; person < 46; ++person) {
        const double pitch = chance.Between(95, 240), place = chance.Around(0.95),
                     loud = chance.Between(0.1, 0.5);
        for (double at = chance.Next(); at < kStadium;) {
            const double length = chance.Between(0.12, 0.3);
            Sing({at, length, pitch * chance.Between(0.9, 1.2), chance.Around(2), any(), any(),
                  0.03, loud, 0.3, place},
                 into, chance);
            at += length + (chance.Next() < 0.2 ? chance.Between(0.4, 2) : 0.02);
        }
    }
    for (int call = 0; call < 22; ++call)
        Sing({chance.Between(0, kStadium), chance.Between(0.5, 1.3), chance.Between(190, 340),
              chance.Around(3), kEh, kAh, 0.08, chance.Between(0.8, 2), 0.2, chance.Around(0.9)},
             into, chance);
}

// Talk and calls, a song from one stand, claps in time from another, and the breath of the ground.
static Sound Stadium() {
    constexpr Beat kSong[] = {{0, 0.9, 0}, {1, 0.9, 0}, {2, 0.45, 2}, {2.5, 0.45, 4}, {3, 1.6, 2},
                              {5, 0.9, 0}, {6, 0.9, 0}, {7, 0.45, 2}, {7.5, 0.45, 0}, {8, 1.8, -3}};
    constexpr Beat kClaps[] = {{0, 0, 0}, {1, 0, 0},   {2, 0, 0}, {2.5, 0, 0},
                               {3, 0, 0}, {4.5, 0, 0}, {5, 0, 0}, {6, 0.7, 5}};
    Chance chance(11);
    Sound people(kStadium);  // what runs over its end goes on at its start
    Talk(people, chance);
    for (int round = 0; round < 2; ++round)
        Together(kSong, 3 + 5.2 * round, 0.5, 44, 165, people, chance);
    for (int round = 0; round < 3; ++round)
        Together(kClaps, 17.5 + 3.4 * round, 0.42, 36, 196, people, chance);

    // Two rounds through the room: the second has the first one's ring in it.
    Sound twice(2 * kStadium);
    Roar(twice, 0.01, 1e9, 5, kOh, chance);
    for (size_t i = 0; i < twice.Size(); ++i) {
        const auto breath = static_cast<float>(Swell(static_cast<double>(i) / kRate));
        twice.left[i] = twice.left[i] * breath + people.left[i % people.Size()];
        twice.right[i] = twice.right[i] * breath + people.right[i % people.Size()];
    }
    const Sound wet = Reverberation(twice, 1.3, 0.3);
    Sound loop(kStadium);
    const size_t blend = kRate / 2, size = loop.Size();
    for (size_t i = 0; i < size; ++i) {
        // The breath is not the same in both rounds: half a second leads from the end into the
        // start.
        const double in = std::min(1.0, static_cast<double>(i) / blend), from = std::sqrt(1 - in),
                     to = std::sqrt(in);
        const auto blended = [&](const std::vector<float>& side, const std::vector<float>& ring) {
            const auto at = [&](size_t place) { return 0.7 * side[place] + 0.7 * ring[place]; };
            return static_cast<float>(to * at(size / 2 + i) +
                                      (in < 1 ? from * at(size / 2 + size + i) : 0));
        };
        loop.left[i] = blended(twice.left, wet.left);
        loop.right[i] = blended(twice.right, wet.right);
    }
    AddAir(loop, 5);
    Level(loop, -24);
    return loop;
}

// ---- Small things ----

static Sound Struck(double seconds, std::initializer_list<std::array<double, 3>> tones, double hiss,
                    double hissAt) {
    Sound sound(seconds);
    Chance chance(3);
    Filter air;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        double value = 0;
        for (const auto& [frequency, level, fades] : tones)
            value += level * std::exp(-t / fades) * std::sin(kTurn * frequency * t);
        air.Step(chance.Around(1), hissAt, 0.9);
        value += hiss * std::exp(-t / 0.006) * air.band;
        sound.Put(i, value * std::min(1.0, t / 0.0015) * std::min(1.0, 8 * (1 - t / seconds)));
    }
    return sound;
}

// A ball on a boot: the skin gives way, then the air in it rings for a moment.
static Sound Ball() {
    Sound sound(0.22);
    Chance chance(5);
    Filter skin;
    double phase = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        phase += kTurn * (95 + 190 * std::exp(-t / 0.012)) / kRate;
        skin.Step(chance.Around(1), 1100, 0.8);
        const double thud = std::exp(-t / 0.035) * std::sin(phase) +
                            0.3 * std::exp(-t / 0.02) * std::sin(3.1 * phase);
        sound.Put(i, std::min(1.0, t / 0.001) *
                         (0.8 * thud + 0.9 * std::exp(-t / 0.007) * skin.band) *
                         std::min(1.0, 6 * (1 - t / 0.22)));
    }
    return sound;
}

// The pea runs round in the whistle and cuts its two tones into a trill.
static Sound Whistle() {
    Sound sound(0.85);
    Chance chance(7);
    Filter air;
    double first = 0, second = 0;
    for (size_t i = 0; i < sound.Size(); ++i) {
        const double t = static_cast<double>(i) / kRate, blown = 0.55;
        const double level =
            std::min(1.0, t / 0.025) * (t < blown ? 1 : std::exp(-(t - blown) / 0.018));
        const double pea = 0.5 + 0.5 * std::sin(kTurn * 38 * t),
                     bend = 1 - 0.05 * std::exp(-t / 0.03) + 0.004 * pea;
        first += kTurn * 2780 * bend / kRate;
        second += kTurn * 3120 * bend / kRate;
        air.Step(chance.Around(1), 3000, 3);
        sound.Put(i, level * (0.55 + 0.45 * pea) *
                         (std::sin(first) + 0.6 * std::sin(second) + 0.5 * air.band));
    }
    sound.Add(Reverberation(sound, 1.1, 0.3), 0.5);
    for (size_t i = 0; i < sound.Size(); ++i) {
        const auto out = static_cast<float>(
            std::min(1.0, static_cast<double>(sound.Size() - i) / (0.15 * kRate)));
        sound.left[i] *= out;
        sound.right[i] *= out;
    }
    return sound;
}

static Sound Peak(Sound sound, double decibels) {
    float most = 1e-6f;
    for (const auto* side : {&sound.left, &sound.right})
        for (float value : *side)
            most = std::max(most, std::abs(value));
    Sound even;
    even.left.resize(sound.Size());
    even.right.resize(sound.Size());
    even.Add(sound, Decibels(decibels) / most);
    return even;
}

std::vector<Cue> AllCues() {
    return {
        {"button", false,
         Peak(Struck(0.09, {{{920, 0.8, 0.014}}, {{1840, 0.25, 0.008}}, {{310, 0.5, 0.018}}}, 0.35,
                     2600),
              -15)},
        {"touch", false, Peak(Ball(), -7)},
        {"whistle", false, Peak(Whistle(), -13)},
        {"goal", false, Peak(Crowd({4.2, 0.35, 90, 150, 210, 2.5, kEh, kAh}, 21), -6)},
        {"conceded", false, Peak(Crowd({2.6, 0.4, 70, 0, 190, -5, kOh, kOo}, 22), -8)},
        {"chance", false, Peak(Crowd({1.9, 0.3, 70, 12, 200, 3, kOo, kOh}, 23), -8)},
        {"tick", false,
         Peak(Struck(0.07, {{{1320, 0.7, 0.011}}, {{2640, 0.2, 0.006}}}, 0.2, 4000), -9)},
        {"stadium", true, Stadium()},
    };
}
