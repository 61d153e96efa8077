#include "Instruments.h"

// ---- What rings: a sum of tones that fade, each at its own pace ----

struct Tone {
    double ratio;  // to the note's frequency
    double level;
    double seconds;  // until a third is left
};

struct Touch {
    double attack, release;  // seconds
    double tremolo = 0;      // how far it swings between the sides
};

static void Ring(const Note& note, Sound& into, const std::vector<Tone>& tones, Touch touch,
                 double place) {
    const auto first = static_cast<size_t>(note.start * kRate);
    for (const Tone& tone : tones) {
        const double frequency = Frequency(note.pitch) * tone.ratio;
        if (frequency > 0.42 * kRate) continue;
        const double step = kTurn * frequency / kRate;
        const double turnX = std::cos(step), turnY = std::sin(step);
        const double fade = std::exp(-1 / (tone.seconds * kRate));
        const double damped = std::exp(-1 / (touch.release * kRate));
        double x = 1, y = 0, level = tone.level * note.loud, rise = 0;
        const double risen = 1 - std::exp(-1 / (touch.attack * kRate));
        const auto held = static_cast<size_t>(note.length * kRate);
        for (size_t i = 0; level > 2e-5 && first + i < into.Size(); ++i) {
            const double nextX = x * turnX - y * turnY;
            y = x * turnY + y * turnX;
            x = nextX;
            rise += (1 - rise) * risen;
            level *= i < held ? fade : std::min(fade, damped);
            const double swing =
                touch.tremolo > 0
                    ? touch.tremolo * std::sin(kTurn * 4.6 * static_cast<double>(first + i) / kRate)
                    : 0;
            into.Put(first + i, y * rise * level, place + swing);
        }
    }
}

static double PlaceOnKeys(double pitch) {
    return std::clamp((pitch - 62) / 50, -0.5, 0.5);
}

// A piano with felt between its hammers and strings: dark, close, no edge.
static void Felt(const Note& note, Sound& into, Chance& chance) {
    const double long_ = 2.6 * std::exp2((60 - note.pitch) / 18);
    std::vector<Tone> tones;
    for (int n = 1; n <= 10; ++n) {
        const double stretch = n * std::sqrt(1 + 0.0004 * n * n);
        const double struck = std::abs(std::sin(std::numbers::pi * n / 7.4)) + 0.12;
        const double level = 0.34 * struck * std::exp(-(n - 1) * (0.92 - 0.42 * note.loud));
        for (double string : {0.9997, 1.0004})  // two strings, never quite in tune
            tones.push_back({stretch * string, level / 2, long_ / (1 + 0.45 * (n - 1))});
    }
    Ring(note, into, tones, {0.005, 0.16}, PlaceOnKeys(note.pitch));
    // The key and the hammer, more felt than heard.
    Filter wood;
    const auto first = static_cast<size_t>(note.start * kRate);
    for (size_t i = 0; i < kRate / 16; ++i) {
        wood.Step(chance.Around(1), 420, 1.2);
        const double t = static_cast<double>(i) / kRate;
        into.Put(first + i, 0.09 * note.loud * wood.band * std::exp(-t / 0.012),
                 PlaceOnKeys(note.pitch));
    }
}

// An electric piano: a tone bent by itself, most when it is struck, with a short tine on top.
static void Electric(const Note& note, Sound& into, Chance&) {
    const double step = kTurn * Frequency(note.pitch) / kRate;
    const double slow = 2.4 * std::exp2((60 - note.pitch) / 24);
    const auto first = static_cast<size_t>(note.start * kRate),
               held = static_cast<size_t>(note.length * kRate);
    const double tineLevel = std::clamp((84 - note.pitch) / 30, 0.0, 1.0) * 0.35;
    double damper = 1, phase = 0;
    for (size_t i = 0; first + i < into.Size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        if (i > held) damper *= std::exp(-1 / (0.12 * kRate));
        const double level = std::exp(-t / slow) * damper * (1 - std::exp(-t / 0.003));
        if (i > 1000 && level < 1e-4) return;
        phase += step;
        const double bend = note.loud * (1.0 + 2.1 * std::exp(-t / 0.45));
        const double tine = tineLevel * note.loud * std::exp(-t / 0.09) * std::sin(7 * phase);
        const double value = std::sin(phase + bend * std::sin(phase) + tine);
        const double swing = 0.4 * std::sin(kTurn * 1.3 * static_cast<double>(first + i) / kRate);
        into.Put(first + i, 0.26 * note.loud * level * value, swing);
    }
}

// Warm strings without players: four saws a little apart, behind a curtain that moves slowly.
static void Pad(const Note& note, Sound& into, Chance& chance) {
    constexpr double kApart[] = {-0.07, -0.03, 0.035, 0.075};
    double phase[4], step[4];
    for (int i = 0; i < 4; ++i) {
        phase[i] = chance.Next();
        step[i] = Frequency(note.pitch + kApart[i]) / kRate;
    }
    const auto saw = [](double& at, double by) {
        at += by;
        if (at >= 1) at -= 1;
        double value = 2 * at - 1;
        if (at < by) value -= (2 - at / by) * (at / by) - 1;  // rounds the edge
        if (at > 1 - by) {
            const double t = (at - 1) / by;
            value -= (t + 2) * t + 1;
        }
        return value;
    };
    Filter curtains[2];
    const auto first = static_cast<size_t>(note.start * kRate);
    const double attack = 0.7, release = 0.9, turn = chance.Next();
    double open = 0;
    for (size_t i = 0; first + i < into.Size(); ++i) {
        const double t = static_cast<double>(i) / kRate;
        const double in = std::min(1.0, t / attack), out = std::max(0.0, t - note.length) / release;
        if (out > 6) return;
        const double level = in * in * (3 - 2 * in) * std::exp(-out);
        if (i % 32 == 0)
            open = 900 + 320 * std::sin(kTurn * (0.11 * t + turn)) + 900 * note.loud * level;
        const double left = saw(phase[0], step[0]) + saw(phase[2], step[2]);
        const double right = saw(phase[1], step[1]) + saw(phase[3], step[3]);
        curtains[0].Step(left, open, 0.6);
        curtains[1].Step(right, open * 1.07, 0.6);
        const double gain = 0.055 * note.loud * level;
        into.left[first + i] += static_cast<float>(gain * curtains[0].low);
        into.right[first + i] += static_cast<float>(gain * curtains[1].low);
    }
}

// A big wooden bass, plucked with a soft finger. Its overtones carry it on a phone's loudspeaker.
static void Bass(const Note& note, Sound& into, Chance& chance) {
    Ring(note, into,
         {{1, 0.42, 0.9}, {2, 0.26, 0.55}, {3, 0.15, 0.32}, {4, 0.08, 0.2}, {5.01, 0.04, 0.1}},
         {0.007, 0.07}, 0);
    Filter finger;
    const auto first = static_cast<size_t>(note.start * kRate);
    for (size_t i = 0; i < kRate / 20; ++i) {
        finger.Step(chance.Around(1), 650, 0.9);
        into.Put(first + i, 0.07 * note.loud * finger.band *
                                std::exp(-static_cast<double>(i) / (0.008 * kRate)));
    }
}

// Nylon strings: a breath of noise runs round a loop as long as the note's wave, and softens.
static void Guitar(const Note& note, Sound& into, Chance& chance) {
    const double period = kRate / Frequency(note.pitch) - 0.5;
    const auto length = static_cast<size_t>(period);
    const double rest = period - static_cast<double>(length), tune = (1 - rest) / (1 + rest);
    std::vector<double> string(length);
    Filter nail;
    for (size_t round = 0; round < 2; ++round)
        for (double& value : string) {
            nail.Step(chance.Around(1), 600 + 1500 * note.loud, 0.6);
            value = nail.low;
        }
    const size_t pluck = length / 5;  // where the finger is, some overtones are missing
    std::vector<double> plucked = string;
    for (size_t i = 0; i < length; ++i)
        plucked[i] -= string[(i + length - pluck) % length];
    double mean = 0;
    for (double value : plucked)
        mean += value / static_cast<double>(length);
    const double keeps = std::exp(-period / (1.1 * std::exp2((60 - note.pitch) / 20) * kRate));
    double last = 0, passed = 0, before = 0;
    Filter body;
    const auto first = static_cast<size_t>(note.start * kRate),
               held = static_cast<size_t>((note.length + 0.6) * kRate);
    double damper = 1;
    for (size_t i = 0, at = 0; first + i < into.Size() && i < 5u * kRate; ++i) {
        const double now = plucked[at] - (i < length ? mean : 0);
        const double soft = keeps * (0.5 * now + 0.5 * last);
        last = now;
        passed = tune * (soft - passed) + before;  // the fraction of a sample that the loop lacks
        before = soft;
        plucked[at] = passed;
        at = at + 1 == length ? 0 : at + 1;
        if (i > held) damper *= std::exp(-1 / (0.15 * kRate));
        if (damper < 1e-3) return;
        body.Step(now, 190, 1.5);
        const double rise = std::min(1.0, static_cast<double>(i) / (0.004 * kRate));
        into.Put(first + i, 0.5 * note.loud * damper * rise * (now + 0.6 * body.band),
                 PlaceOnKeys(note.pitch) * 0.8);
    }
}

static void Vibes(const Note& note, Sound& into, Chance&) {
    Ring(note, into, {{1, 0.3, 1.5}, {4, 0.11 * note.loud, 0.35}, {10, 0.05 * note.loud, 0.06}},
         {0.003, 0.35, 0.35}, 0.1);
}

static void Kalimba(const Note& note, Sound& into, Chance&) {
    Ring(note, into,
         {{1, 0.34, 0.75}, {2.01, 0.08, 0.35}, {5.4, 0.1 * note.loud, 0.06}, {8.9, 0.02, 0.02}},
         {0.002, 0.5}, -0.15);
}

// ---- Drums, played softly; the pitch is of no matter ----

static void Kick(const Note& note, Sound& into, Chance&) {
    const auto first = static_cast<size_t>(note.start * kRate);
    double phase = 0;
    for (size_t i = 0; i < kRate / 2; ++i) {
        const double t = static_cast<double>(i) / kRate;
        phase += kTurn * (50 + 95 * std::exp(-t / 0.022)) / kRate;
        const double level = std::exp(-t / 0.11) * (1 - std::exp(-t / 0.002));
        into.Put(first + i, 0.55 * note.loud * level * std::tanh(1.4 * std::sin(phase)));
    }
}

struct Hiss {
    double frequency, sharpness, attack, seconds, level, place;
};
static void Brushed(const Note& note, Sound& into, Chance& chance, const Hiss& hiss) {
    Filter around, above;
    const auto first = static_cast<size_t>(note.start * kRate);
    for (size_t i = 0; static_cast<double>(i) < (hiss.attack + 7 * hiss.seconds) * kRate; ++i) {
        const double t = static_cast<double>(i) / kRate;
        around.Step(chance.Around(1), hiss.frequency, hiss.sharpness);
        above.Step(around.band, hiss.frequency / 3);
        const double in = std::min(1.0, t / hiss.attack);
        into.Put(first + i,
                 hiss.level * note.loud * in * in *
                     std::exp(-std::max(0.0, t - hiss.attack) / hiss.seconds) * above.high,
                 hiss.place);
    }
}
static void Brush(const Note& note, Sound& into, Chance& chance) {
    Brushed(note, into, chance, {2600, 0.5, 0.006, 0.055, 1.5, 0.15});
}
static void Sweep(const Note& note, Sound& into, Chance& chance) {
    Brushed(note, into, chance, {3400, 0.5, 0.13, 0.07, 0.6, -0.35});
}
static void Shaker(const Note& note, Sound& into, Chance& chance) {
    Brushed(note, into, chance, {6800, 0.8, 0.014, 0.022, 0.9, 0.4});
}
static void Hat(const Note& note, Sound& into, Chance& chance) {
    Brushed(note, into, chance, {8800, 1.0, 0.001, 0.025, 0.7, 0.3});
}
static void Rim(const Note& note, Sound& into, Chance&) {
    Note struck = note;
    struck.pitch = 81;
    Ring(struck, into, {{1, 0.3, 0.014}, {1.94, 0.25, 0.01}, {2.9, 0.1, 0.006}}, {0.0008, 0.05},
         -0.3);
}

Instrument InstrumentNamed(std::string_view name) {
    constexpr struct {
        std::string_view name;
        Instrument play;
    } kBand[] = {
        {"felt", Felt},     {"electric", Electric}, {"pad", Pad},         {"bass", Bass},
        {"guitar", Guitar}, {"vibes", Vibes},       {"kalimba", Kalimba}, {"kick", Kick},
        {"brush", Brush},   {"sweep", Sweep},       {"hat", Hat},         {"shaker", Shaker},
        {"rim", Rim},
    };
    for (const auto& player : kBand)
        if (player.name == name) return player.play;
    return nullptr;
}
