/*
 * Makes up one calculation with its three answers. Make draws two numbers and an operation,
 * adjusts the numbers until the result is whole and not negative, and only then builds the
 * answers. The right one is known by its value, as its place is shuffled.
 */
#include "minigames/pc/MathQuestion.h"

#include <fmt/core.h>

#include <vector>

#include "core/CoreExtension.h"

using engine::Random;

MathQuestion MathQuestion::Make(bool isHard) {
    MathQuestion question;
    auto draw = [&](int from, int to) {
        question.num1 = Random::Range(from, to + 1);
        question.num2 = Random::Range(from, to + 1);
    };
    isHard ? draw(10, 99) : draw(1, 9);
    question.operation = Operation(Random::Range(0, int(kOperations)));
    // Turns 3 - 8 into 8 - 3, so no result is below 0.
    if (question.operation == kMinus && question.num1 < question.num2) std::swap(question.num1, question.num2);
    while (question.operation == kDividedBy && question.num1 % question.num2 != 0) isHard ? draw(10, 100) : draw(1, 10);
    question.MakeAnswers(isHard);
    return question;
}

int MathQuestion::CorrectAnswer() const {
    switch (operation) {
        case kPlus: return num1 + num2;
        case kMinus: return num1 - num2;
        case kTimes: return num1 * num2;
        default: return num1 / num2;
    }
}

std::string MathQuestion::Text() const {
    // The signs must stand in the order of Operation, which is the index.
    return fmt::format("{} {} {} = ???", num1, "+-x/"[operation], num2);
}

void MathQuestion::MakeAnswers(bool isHard) {
    auto byChance = [isHard] { return Random::Range(0, isHard ? 1000 : 100); };
    // What somebody gets who mixes up the signs; who writes the numbers side by side; and anything.
    const int closest = operation == kPlus        ? num1 * num2
                        : operation == kDividedBy ? std::max(num1, num2) - std::min(num1, num2)
                                                  : num1 + num2;
    // For 6 / 2 = 3 the wrong ones are 4, 62 and a random number; two of the three are used.
    std::vector<int> wrong{closest, std::stoi(fmt::format("{}{}", num1, num2)), byChance()};
    CoreExtension::Shuffle(wrong);
    // The right one comes first so that the others can be checked against it: for 2 + 2 the mix-up
    // also gives 4 and is drawn anew.
    answers = {CorrectAnswer(), wrong[0], wrong[1]};
    while (answers[1] == answers[0]) answers[1] = byChance();
    while (answers[2] == answers[0] || answers[2] == answers[1]) answers[2] = byChance();
    std::shuffle(answers.begin(), answers.end(), Random::OfWorld());
}
