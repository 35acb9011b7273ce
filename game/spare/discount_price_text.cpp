/*
 * Works out the full price from the discounted one that a label shows, as text in the same
 * currency and notation. The component polls that label until it no longer shows a loading text,
 * then converts once and stops. The conversion cuts the number out of the text, finds out which
 * sign is the decimal one, multiplies, rounds to a usual price and puts the text together again.
 */
#include "game/spare/discount_price_text.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/locale/data_multi_language.h"

SCENE_CLASS(DiscountPriceText, Behaviour, priceOriginal, discountPrice, priceTextOriginal,
            priceTextDiscount)

namespace {

constexpr std::string_view kDigits = "0123456789";

struct Separators {
    char thousands = ',';
    char decimal = '.';
};

std::string WithoutBlanks(std::string_view text) {
    std::string out;
    while (!text.empty()) {
        char32_t letter = Letters::Next(text);
        // Besides the plain space and control signs this drops the no-break space (0xA0) and the
        // narrow one (0x202F), which some notations put between thousands.
        if (letter > ' ' && letter != 0xA0 && letter != 0x202F) Letters::Append(out, letter);
    }
    return out;
}

// Which of the two signs separates the cents: "1,234.5", "1.234,5", "4,99", but "1,234".
Separators AnalyzeFormat(std::string_view number) {
    constexpr Separators kPoint{}, kComma{.thousands = '.', .decimal = ','};
    const auto commas = std::ranges::count(number, ',');
    const auto points = std::ranges::count(number, '.');
    // A sign that occurs twice can only group thousands, so the other one is the decimal sign.
    // When each occurs once, the later one is.
    if (commas > 1) return kPoint;
    if (points > 1) return kComma;
    if (commas && points) return number.find('.') < number.find(',') ? kComma : kPoint;
    const size_t sign = number.find_first_of(",.");
    // With a single sign, exactly three digits behind it mean thousands: "1,234" and "4.99" give
    // the point as decimal sign, "1.234" and "4,99" the comma. Without a sign the point is taken.
    const bool groups = sign != number.npos && number.size() - sign - 1 == 3;
    return (commas > 0) == groups ? kPoint : kComma;
}

double ParsePriceNumeric(std::string_view number, Separators separators) {
    double value = 0, place = 0;   // `place` is that of the next digit behind the separator.
    for (char sign : number) {
        if (sign == separators.decimal) place = 0.1;
        if (sign < '0' || sign > '9') continue;
        // Up to the decimal sign `place` stays 0 and digits shift the value left. For "4.99" it
        // then becomes 0.1 and 0.01, giving 4, 4.9, 4.99.
        value = place > 0 ? value + (sign - '0') * place : value * 10 + (sign - '0');
        place /= 10;
    }
    return value;
}

// Shops like 2, 2.50 and 2.99.
double SmartRound(double value) {
    // From 1000 on, prices go to whole hundreds: 1234 becomes 1200.
    if (value >= 1000) return std::nearbyint(value / 100) * 100;
    value = std::round(value * 1e6) / 1e6;   // 5.75, not 5.7499999.
    const double whole = std::floor(value), rest = value - whole;
    // So 5.2 becomes 5, 5.6 becomes 5.50 and 3.98 becomes 3.99.
    return whole + (rest < 0.25 ? 0 : rest < 0.75 ? 0.5 : 0.99);
}

std::string RebuildPrice(double value, Separators separators) {
    // Whole cents keep binary fractions out of the digits: 3.99 becomes 399, then "3" and "99".
    // Even amounts get no decimals.
    const auto cents = static_cast<long long>(std::llround(value * 100));
    std::string number = std::to_string(cents / 100);
    for (int at = static_cast<int>(number.size()) - 3; at > 0; at -= 3)
        number.insert(number.begin() + at, separators.thousands);
    if (cents % 100) {
        number += separators.decimal;
        number += static_cast<char>('0' + cents % 100 / 10);
        number += static_cast<char>('0' + cents % 10);
    }
    return number;
}

}   // namespace

std::string DiscountPriceText::ApplyFactor(std::string_view price, double factor) {
    // What stands before the first digit and after the last is kept as the currency: "4,99 €" by 2
    // is 9.98, rounded and written as "9,99 €".
    const size_t first = price.find_first_of(kDigits), last = price.find_last_of(kDigits);
    if (first == price.npos) return "";
    const std::string number = WithoutBlanks(price.substr(first, last - first + 1));
    const Separators separators = AnalyzeFormat(number);
    const double value = ParsePriceNumeric(number, separators) * factor;
    const std::string full = RebuildPrice(SmartRound(value), separators);
    const std::string before = WithoutBlanks(price.substr(0, first));
    const std::string after = WithoutBlanks(price.substr(last + 1));
    return Join(before, full, after.empty() ? "" : " ", after);
}

void DiscountPriceText::OnStart() {
    CallEvery("CheckPrice", 0.1f, 0.01f, [this] { CheckPrice(); });
}

void DiscountPriceText::CheckPrice() {
    const std::string price = priceTextDiscount->ShownText();
    if (Letters::Lower(price) == "loading") return;
    for (int language = 0; language < DataMultiLanguage::kLanguages; ++language) {
        if (price == DataMultiLanguage::GetIn(language, "common_loading")) return;
    }
    // One real price is enough; later changes of the label are not followed.
    CancelCalls("CheckPrice");
    // Without a discounted list price the rate is 1, which avoids a division by zero.
    const double rate = discountPrice > 0 ? priceOriginal / discountPrice : 1;
    priceTextOriginal->SetText(ApplyFactor(price, rate));
}
