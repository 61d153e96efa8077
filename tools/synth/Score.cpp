/*
 * Turns a written score into a finished loop. The text is first read line by line into a Score,
 * which stays unchanged from then on. Each part then gets a Player of its own that walks through
 * the sections in the order of the form, turns steps and notes into timed calls of its instrument,
 * and gathers them in one track. The tracks are mixed dry, towards the echoes and towards the
 * room; the echoes must be ready before the room, since they ring in it too. Wrapping the tail
 * round and mastering come last.
 */
#include "Score.h"

#include <map>
#include <sstream>
#include <stdexcept>

#include "Instruments.h"
#include "Room.h"

namespace {

struct Part {
    std::string name;
    Instrument instrument;
    // Level is in decibels; room and echo are percentages of the track after that level.
    double level, room, echo;
};

struct Line {
    std::string part;
    bool written;  // as notes; else as steps
    std::vector<std::string> bars;
};

struct Section {
    std::vector<std::string> chords;  // of each bar; "A+B" for half a bar each
    std::vector<Line> lines;
};

struct Score {
    // Swing is the share of a pair of eighths, in percent, that the first one takes: 50 is
    // straight.
    double seconds = 0, swing = 50, room = 2, air = 0;
    std::map<std::string, std::vector<double>> chords;  // the bass first
    std::vector<Part> parts;
    std::map<std::string, Section> sections;
    std::vector<std::string> form;
};

// The place of the letter in the string is its distance from C in semitones, the dots being the
// black keys. C4 gives 0 + 12 * 5 = 60, Eb3 gives 4 - 1 + 12 * 4 = 51. A missing octave makes stoi
// throw.
double Pitch(const std::string& name) {
    const size_t letter = std::string("C.D.EF.G.A.B").find(name.at(0));
    size_t at = 1;
    double pitch = letter == std::string::npos ? throw std::runtime_error("no such note")
                                               : static_cast<double>(letter);
    for (; at < name.size() && (name[at] == '#' || name[at] == 'b'); ++at)
        pitch += name[at] == '#' ? 1 : -1;
    return pitch + 12 * (std::stoi(name.substr(at)) + 1);
}

std::vector<std::string> Words(std::istream& line) {
    std::vector<std::string> words;
    for (std::string word; line >> word;)
        words.push_back(word);
    return words;
}

// Section is a reference to the caller's pointer, so that it lasts from line to line. The settings
// are matched first; only what is none of them counts as the name of a part, and only once a
// section is open.
void ReadLine(Score& score, Section*& section, const std::string& text) {
    std::istringstream line(text);
    std::string first;
    if (!(line >> first) || first[0] == '#') return;
    if (first == "seconds")
        line >> score.seconds;
    else if (first == "swing")
        line >> score.swing;
    else if (first == "room")
        line >> score.room;
    else if (first == "air")
        line >> score.air;
    else if (first == "form")
        score.form = Words(line);
    else if (first == "chord") {
        std::string name;
        line >> name;
        for (const std::string& note : Words(line))
            score.chords[name].push_back(Pitch(note));
    } else if (first == "part") {
        Part part{};
        std::string instrument;
        line >> part.name >> instrument >> part.level >> part.room >> part.echo;
        part.instrument = InstrumentNamed(instrument);
        if (!line || !part.instrument) throw std::runtime_error("part");
        score.parts.push_back(part);
    } else if (first == "section") {
        line >> first;
        // A map never moves its elements, so the pointer holds while more sections are added.
        // Naming a section again adds to it.
        section = &score.sections[first];
    } else if (section && first == "chords") {
        for (const std::string& bar : Words(line))
            section->chords.push_back(bar);
    } else if (section) {
        std::string rest;
        std::getline(line >> std::ws, rest);
        Line own{first, rest.starts_with('|'), {}};
        std::istringstream bars(own.written ? rest.substr(1) : rest);
        // Blank pieces are dropped, so a closing bar line or a double space adds no bar: "| C4
        // D4:2 E4 | r:4 |" gives two.
        for (std::string bar; std::getline(bars, bar, own.written ? '|' : ' ');)
            if (bar.find_first_not_of(' ') != std::string::npos) own.bars.push_back(bar);
        section->lines.push_back(own);
    } else
        throw std::runtime_error("what is that");
}

Score Read(const std::string& text) {
    Score score;
    Section* section = nullptr;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);)
        try {
            ReadLine(score, section, line);
        } catch (const std::exception& error) {
            // Errors of the standard library, as from stoi, also end up here and get the line put
            // before them.
            throw std::runtime_error(line + "\n" + error.what());
        }
    return score;
}

// ---- Playing it ----

// Plays one part through the whole form.
class Player {
public:
    Player(const Score& score, const Part& part, double bar, uint32_t seed)
        : track(score.seconds + 10), score(score), part(part), bar(bar), chance(seed) {}

    void Play(const Section& section) {
        for (const Line& line : section.lines) {
            if (line.part != part.name) continue;
            for (size_t i = 0; i < section.chords.size(); ++i) {
                // Phrases of four bars breathe: they grow to their third and let go.
                breath = 0.92 + 0.08 * std::sin(kTurn * (static_cast<double>(i % 4) + 0.5) / 8);
                // A line with fewer bars than the section has chords starts again: two bars under
                // eight chords are heard four times.
                const std::string& own = line.bars[i % line.bars.size()];
                if (line.written)
                    PlayNotes(own, i);
                else
                    PlaySteps(own, section.chords[i], i);
            }
        }
        // Moves on even when the part has no line here, so that all parts stay together.
        start += bar * static_cast<double>(section.chords.size());
    }

    Sound track;

private:
    // Beats are quarters of the bar, and a note without a colon lasts one. "C4 D4:2 E4" starts at
    // 0, 0.25 and 0.75; each note stops a little early, at 0.96 of its length, and r only moves
    // on.
    void PlayNotes(const std::string& text, size_t number) {
        std::istringstream notes(text);
        double beat = 0;
        for (std::string note; notes >> note;) {
            const size_t colon = note.find(':');
            const double beats = colon == std::string::npos ? 1 : std::stod(note.substr(colon + 1));
            if (note[0] != 'r')
                Sound_(number, beat / 4, beats / 4 * 0.96, Pitch(note.substr(0, colon)), 0.78);
            beat += beats;
        }
        // The tolerance leaves room for rounded thirds of a beat.
        if (std::abs(beat - 4) > 0.01)
            throw std::runtime_error("a bar has four beats, not " + text);
    }

    // The number of characters sets the grid: 8 make eighths, 12 triplets, 16 sixteenths. In
    // "x--.o..." the x lasts 3/8 of the bar and the o starts at 4/8.
    void PlaySteps(const std::string& steps, const std::string& chords, size_t number) {
        const double count = static_cast<double>(steps.size());
        for (size_t i = 0; i < steps.size(); ++i) {
            if (steps[i] == '.' || steps[i] == '-') continue;
            size_t end = i + 1;
            while (end < steps.size() && steps[end] == '-')
                ++end;
            const double at = static_cast<double>(i) / count,
                         length = static_cast<double>(end - i) / count;
            const size_t half = chords.find('+');
            // The start of a step picks the chord, so one held over the middle of the bar keeps
            // the first. The chord must exist even for steps that don't use its notes.
            const std::string name = half == std::string::npos ? chords
                                     : at < 0.5                ? chords.substr(0, half)
                                                               : chords.substr(half + 1);
            const auto chord = score.chords.find(name);
            if (chord == score.chords.end()) throw std::runtime_error("no chord " + name);
            Strike(steps[i], number, at, length, chord->second);
        }
    }

    void Strike(char what, size_t number, double at, double length,
                const std::vector<double>& chord) {
        const size_t upper = chord.size() - 1;
        if (what == 'x' || what == 'X' || what == 'o')
            Sound_(number, at, length, 60, what == 'X' ? 0.95 : what == 'x' ? 0.7 : 0.45);
        else if (what == 'a')
            for (size_t i = 1; i <= upper; ++i)  // rolled, as a hand does
                Sound_(number, at + 0.012 * static_cast<double>(i - 1) / bar, length, chord[i],
                       0.66);
        else if (what == '0')
            Sound_(number, at, length, chord[0], 0.8);
        else if (what == 'u')
            Sound_(number, at, length, chord[0] - 12, 0.8);
        else if (what == 'f')
            Sound_(number, at, length, chord[0] - 5, 0.62);
        else if (what >= '1' && what <= '8') {
            const size_t index = static_cast<size_t>(what - '1');
            // 1 to 4 climb the notes above the bass, and 5 to 8 do so an octave higher. With three
            // such notes 4 comes round to the first again, and 6 is the second plus 12.
            Sound_(number, at, length, chord[1 + index % 4 % upper] + (index >= 4 ? 12 : 0), 0.62);
        } else
            throw std::runtime_error(std::string("no such step: ") + what);
    }

    // Nobody plays like a clock, and eighths may swing.
    void Sound_(size_t number, double at, double length, double pitch, double loud) {
        // Works in pairs of eighths and bends the time within each, keeping its ends in place. At
        // swing 60 the second eighth, at 0.125, has within = 0.5 and swung = 0.6, and so lands at
        // 0.15 of the bar.
        const double eighth = at * 8, whole = std::floor(eighth / 2) * 2,
                     within = (eighth - whole) / 2;
        const double late = score.swing / 100;
        const double swung =
            within < 0.5 ? within * 2 * late : late + (within - 0.5) * 2 * (1 - late);
        const double time = start + bar * (static_cast<double>(number) + (whole + 2 * swung) / 8);
        const double accent = at == 0 ? 1.06 : 1;
        // Up to 6 milliseconds early or late and 9 percent softer or louder. The instrument draws
        // from the same chance, so one more draw anywhere changes all later notes of the part.
        part.instrument({std::max(0.0, time + chance.Around(0.006)), length * bar, pitch,
                         std::min(1.0, loud * breath * accent * (1 + chance.Around(0.09)))},
                        track, chance);
    }

    // Only referred to: the score and the part must outlive the player.
    const Score& score;
    const Part& part;
    double bar, start = 0, breath = 1;
    Chance chance;
};

}  // namespace

Sound PlayScore(const std::string& text) {
    const Score score = Read(text);
    size_t bars = 0;
    for (const std::string& name : score.form)
        bars += score.sections.at(name).chords.size();
    // The tempo follows from the length: 16 bars in 48 seconds last 3 seconds each.
    const double bar = score.seconds / static_cast<double>(bars);

    // The extra 10 seconds, the same as in each track, are for what rings on after the last bar.
    Sound dry(score.seconds + 10), toRoom(score.seconds + 10), toEcho(score.seconds + 10);
    uint32_t seed = 1;
    for (const Part& part : score.parts) {
        // Each part has its own seed, by its place in the score, so changing one part's notes
        // leaves the chance of the others alone.
        Player player(score, part, bar, ++seed);
        for (const std::string& name : score.form)
            player.Play(score.sections.at(name));
        dry.Add(player.track, Decibels(part.level));
        toRoom.Add(player.track, Decibels(part.level) * part.room / 100);
        toEcho.Add(player.track, Decibels(part.level) * part.echo / 100);
    }
    // Three sixteenths of a bar apart, so the repeats fall between the beats.
    const Sound echoes = Echoes(toEcho, bar * 3 / 16, 0.38);
    dry.Add(echoes);
    toRoom.Add(echoes, 0.3);
    dry.Add(Reverberation(toRoom, score.room), 1.35);
    AddAir(dry, score.air);
    // Before Master, which runs round the loop twice and needs the tail already in its start.
    Sound loop = Looped(dry, score.seconds);
    Master(loop, -18);
    return loop;
}
