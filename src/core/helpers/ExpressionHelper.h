#pragma once
// Formulas written as text, such as "hp * (1 + rate)": read once, worked out as often as needed.

#include <map>
#include <optional>

#include "Prelude.h"

class Expression {
  public:
    // Numbers, names, + - * / and brackets. Throws std::runtime_error on anything else.
    explicit Expression(std::string_view text);
    double Evaluate() const;

    std::map<std::string, double> parameters;  // every name in the text; 0 until set

  private:
    // The formula in the order in which it is worked out: "1 + x" is 1, x, +.
    struct Step {
        char kind;  // an operator, '#' for a number, '@' for a parameter, '~' for a change of sign
        double number = 0;
        std::string name;
    };

    void ReadSum();
    void ReadProduct();
    void ReadOne();
    char Next();  // the next character that is no space, 0 at the end

    std::string_view mRest;
    int mDepth = 0;
    std::vector<Step> mSteps;
};

namespace ExpressionHelper {

// Logs the text and what is wrong with it when it is no formula.
std::optional<Expression> TryEvaluate(const std::string& expressionStr);

}  // namespace ExpressionHelper
