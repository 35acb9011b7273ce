/*
 * Holds the table of skies and lights, and picks one for each picture of a world. Nothing is
 * remembered between calls: the choice for a picture is found by replaying the choices for those
 * before it, so the same arguments and themes give the same mood. The order of the table takes
 * part in this, and adding, removing or moving an entry can change the moods of existing pictures.
 */
#include "tools/painter/moods.h"

namespace Painting {

namespace {

// `fills` leaves out the colours that would drown in the middle of the picture.
// clang-format off
constexpr Mood kMoods[] = {
    // Light.
    {"dawn", false, {0x7398CC, 0x7FA6D6, 0xB3C6E4, 0xE6CED9, 0xF9D3B6, 0xFFCE9F}, 0xFFE6BE,
     Mood::Sun, 0xA3B6D0, 0xF6DEC0, {0x14304A, 0, 0xA3B6D0, 0.6f}, "123457"},
    {"morning", false, {0x62A9C8, 0x6FB4CF, 0xA5D6DC, 0xBBDBD2, 0xDADCBE, 0xF1DBA9}, 0xFFF3CF,
     Mood::Sun, 0x8FB7CC, 0xEDF3DF, {0x14304A, 0, 0x8FB7CC, 0.6f}, "123457"},
    {"afternoon", false, {0x52A3BC, 0x5FAFC4, 0x9CD0CE, 0xD7D6BA, 0xF7D5A4, 0xFAC792}, 0xFFF0C4,
     Mood::Sun, 0xD9B49A, 0xFBE3B8, {0xC46A3A, 0.04f, 0xD0B09C, 0.55f}, "123457"},
    {"frost", false, {0x7C9FD4, 0x86A8DA, 0xB2C5E9, 0xD2D2EC, 0xE7D6DC, 0xEDD8D4}, 0xFFE9DC,
     Mood::Sun, 0xA9BADD, 0xEEEAF4, {0x6A88C8, 0.08f, 0xA9BADD, 0.65f}, "123457"},
    {"noon", false, {0x4E96D8, 0x62A6E2, 0x93C6EE, 0xAFDAF4, 0xC4DFE3, 0xD5E0CE}, 0xFFFBE0,
     Mood::Sun, 0x8FB9D8, 0xE9F3E6, {0x14304A, 0, 0x8FB9D8, 0.6f}, "123457"},
    {"rose", false, {0x7F8CCB, 0x919CD6, 0xBFB2E0, 0xE6C4DA, 0xFCD0CA, 0xFBD6B4}, 0xFFE2D8,
     Mood::Sun, 0xB3A6CF, 0xF8DCD6, {0x8A5AA0, 0.08f, 0xB3A6CF, 0.62f}, "123457"},
    {"mint", false, {0x5FB3AE, 0x74C0B8, 0xA0DBC8, 0xB6DEC1, 0xD2DFBA, 0xE8DDB1}, 0xFFFBDA,
     Mood::Sun, 0x93C4BC, 0xEEF4DA, {0x2A8A8A, 0.05f, 0x93C4BC, 0.6f}, "123457"},
    {"sunset", false, {0x7C7FC0, 0x9190CA, 0xC6A4CC, 0xEFB4B4, 0xFFC79C, 0xFBD896}, 0xFFE0A8,
     Mood::Sun, 0xB59CC0, 0xFFDDB4, {0x9A4A7A, 0.12f, 0xB59CC0, 0.6f}, "123457"},
    {"drizzle", false, {0x8199B0, 0x93A9BD, 0xB5C5D2, 0xCBD6DB, 0xD9DBD4, 0xE4DCCB}, 0xFFFFFF,
     Mood::Hidden, 0xA6B7C4, 0xE6E8E0, {0x7A93AC, 0.14f, 0xA6B7C4, 0.7f}, "123457", Mood::Rain},
    {"honey", false, {0xDF9F58, 0xE9B068, 0xF8C774, 0xF6CF81, 0xF3D797, 0xEFDBA9}, 0xFFF6D0,
     Mood::Sun, 0xDDB37E, 0xFFEEC6, {0xC0702A, 0.12f, 0xDDB58A, 0.6f}, "123457"},
    {"lilac", false, {0x8C86C8, 0x9F99D4, 0xC2BCE6, 0xD7D1ED, 0xE0D6E7, 0xE7DADC}, 0xFFF4FA,
     Mood::Sun, 0xACA6D2, 0xF0EAF4, {0x6A5AB0, 0.1f, 0xACA6D2, 0.65f}, "123457"},
    {"blossom", false, {0xDA8FA6, 0xE7A5B4, 0xF3C0C4, 0xF7CAC3, 0xF5D3C3, 0xF0D9C1}, 0xFFF6E6,
     Mood::Sun, 0xD7A8B8, 0xFFEAE0, {0xB04A7A, 0.1f, 0xD7A8B8, 0.6f}, "123457"},
    // Dark.
    {"night", true, {0x0E1436, 0x141B45, 0x27306A, 0x413F7C, 0x6E5388, 0x9C6A8E}, 0xC9CCFF,
     Mood::Moon, 0x4B4F92, 0x7D6BA4, {0x232A6C, 0.88f, 0x4B4F92, 0.6f}, "1467"},
    {"moonlight", true, {0x071230, 0x0B1B42, 0x143064, 0x234E8A, 0x3A6EA4, 0x5C92B8}, 0xC4E2FF,
     Mood::Moon, 0x2F5C8E, 0x5E93B4, {0x0E2C60, 0.88f, 0x2F5C8E, 0.6f}, "467"},
    {"aurora", true, {0x061A2A, 0x0A2438, 0x103C4E, 0x175866, 0x247672, 0x3F957F}, 0xC8FFE4,
     Mood::Hidden, 0x1F6470, 0x4FA08C, {0x0A3A4E, 0.88f, 0x1F6470, 0.6f}, "167", Mood::NorthernLights},
    {"dusk", true, {0x1A1640, 0x251C50, 0x432A6C, 0x6E3F82, 0x9C5A8A, 0xCB7F88}, 0xFFC9D8,
     Mood::Moon, 0x5C3F84, 0xA4688E, {0x3A2266, 0.88f, 0x5C3F84, 0.6f}, "146"},
    {"ember", true, {0x2A1B4C, 0x40225A, 0x6C2C5C, 0x943652, 0xB04844, 0xC46440}, 0xFFC08A,
     Mood::Sun, 0x8A3F66, 0xB45A5C, {0x3A2462, 0.88f, 0x8A3F66, 0.6f}, "1246"},
    {"thicket", true, {0x0A2A2C, 0x103A3A, 0x1B524C, 0x2C6C5C, 0x44866A, 0x66A07A}, 0xE6F6C0,
     Mood::Moon, 0x2C6A5C, 0x6FA67C, {0x0C3A3E, 0.88f, 0x2C6A5C, 0.6f}, "1567"},
    {"storm", true, {0x142248, 0x1A3260, 0x24507E, 0x326C94, 0x4A869E, 0x7C9C9C}, 0xD6F0F2,
     Mood::Hidden, 0x3A7696, 0x6C9CAA, {0x163E6A, 0.88f, 0x3A7696, 0.65f}, "467", Mood::Rain},
    {"plum", true, {0x1E1232, 0x2C1A44, 0x4A2858, 0x6C3A68, 0x8E5274, 0xB0707E}, 0xFFD8E8,
     Mood::Moon, 0x63386A, 0x9A6480, {0x3A1C54, 0.88f, 0x63386A, 0.6f}, "146"},
    {"lamplight", true, {0x241A44, 0x3A2250, 0x642F52, 0x8C454C, 0xA8623E, 0xC0843C}, 0xFFD9A0,
     Mood::Moon, 0x9A4A5E, 0xB86A5E, {0x42245A, 0.88f, 0x9A4A5E, 0.6f}, "124"},
    {"afterglow", true, {0x4A2E86, 0x6C3892, 0x98448E, 0xB44A7C, 0xC05468, 0xD06A52}, 0xFFD8A8,
     Mood::Sun, 0xA4508A, 0xBC6680, {0x43307E, 0.88f, 0xB2588E, 0.6f}, "12345"},
};
// clang-format on

}   // namespace

// The span and the references from `MoodFor` point into a constant table, so they stay valid for
// the whole run.
std::span<const Mood> AllMoods() {
    return kMoods;
}

// `first` and `number` are the world's first picture and the wanted one. `first` must not be
// negative, as it would lead to an index before the table.
const Mood& MoodFor(int first, int number, Theme theme, Theme (*themeOf)(int)) {
    constexpr int kCount = int(std::size(kMoods));
    // Goes through the world's pictures up to this one: each takes what has been seen least, and
    // not the last one's when there is another.
    int seen[kCount] = {}, last = -1;
    for (int at = first; at <= number; ++at) {
        // `themeOf` is asked only about earlier pictures; the wanted one uses the `theme` passed
        // in, which may differ from what `themeOf` would say.
        Theme wanted = at == number ? theme : themeOf(at);
        int best = -1, least = 0;
        for (int i = 0; i < kCount; ++i) {
            // With 22 moods, a world that begins at 1 starts looking at index 5, "rose", and one
            // that begins at 5 at index 3, "frost".
            int index = (i + first * 5) % kCount;   // Worlds begin at different places in the list.
            const Mood& mood = kMoods[index];
            // The colour must be a single digit to be found in `fills`. Dark pictures of colour 3
            // fit only "afterglow" and get it however often it was seen.
            bool fits = mood.dark == wanted.Dark() &&
                        mood.fills.find(char('0' + wanted.colour)) != std::string_view::npos;
            // Counting double lets the 1 for the last mood decide only between moods seen equally
            // often. Seen once and last, a mood weighs 3: it loses to another seen once, at 2, but
            // wins over one seen twice, at 4.
            int weight = seen[index] * 2 + (index == last);
            // Only a smaller weight replaces the best, so among equals the first from the world's
            // starting place wins.
            if (fits && (best < 0 || weight < least)) best = index, least = weight;
        }
        // No light mood lists colour 6, for example. Such a picture leaves the counts and `last`
        // as they were.
        if (best < 0) continue;
        seen[best] += 1;
        last = best;
    }
    // If nothing fits the wanted picture, this is the mood of the latest earlier one that had a
    // fit. Without any, or when `number` is below `first`, it is the table's first entry.
    return kMoods[std::max(0, last)];
}

}   // namespace Painting
