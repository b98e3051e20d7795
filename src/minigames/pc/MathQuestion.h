#pragma once

#include <array>
#include <string>

/// A sum with three answers, of which one is right.
struct MathQuestion {
    enum Operation { kPlus, kMinus, kTimes, kDividedBy, kOperations };

    int num1 = 0, num2 = 0;
    Operation operation = kPlus;
    std::array<int, 3> answers{};  ///< shuffled, all different

    /// Drawn by chance. Hard ones have two digits.
    static MathQuestion Make(bool isHard);
    int CorrectAnswer() const;
    std::string Text() const;

  private:
    void MakeAnswers(bool isHard);
};
