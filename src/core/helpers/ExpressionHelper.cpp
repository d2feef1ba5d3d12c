/*
 * Turns a formula into a list of steps, operands before their operator, and works it out on a
 * stack. The constructor runs ReadSum, which calls ReadProduct, which calls ReadOne, which comes
 * back to ReadSum for a bracket; this nesting ranks * and / above + and -. The readers all consume
 * mRest from the front. Values for parameters are set after construction, and Evaluate leaves the
 * steps as they are, so it can run again with other values.
 */
#include "ExpressionHelper.h"

#include "engine/object/FromChars.h"

Expression::Expression(std::string_view text) : mRest(text) {
    ReadSum();
    if (Next()) throw std::runtime_error(fmt::format("unexpected '{}'", mRest));
    // The caller's text may be gone after construction, so the view into it is not kept.
    mRest = {};
}

char Expression::Next() {
    mRest.remove_prefix(std::min(mRest.find_first_not_of(' '), mRest.size()));
    return mRest.empty() ? 0 : mRest[0];
}

void Expression::ReadSum() {
    ReadProduct();
    for (char sign; (sign = Next()) == '+' || sign == '-';) {
        mRest.remove_prefix(1);
        ReadProduct();
        // The operator follows its right side within the loop, so equal ranks group from the left:
        // "8 - 3 - 2" is 8, 3, -, 2, - and gives 3.
        mSteps.push_back({sign});
    }
}

void Expression::ReadProduct() {
    ReadOne();
    for (char sign; (sign = Next()) == '*' || sign == '/';) {
        mRest.remove_prefix(1);
        ReadOne();
        mSteps.push_back({sign});
    }
}

void Expression::ReadOne() {
    // It calls itself for each bracket and sign.
    if (++mDepth > 200) throw std::runtime_error("brackets lie too deep in each other");
    auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; };
    auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    char first = Next();
    if (first == '-') {
        mRest.remove_prefix(1);
        ReadOne();
        mSteps.push_back({'~'});
    } else if (first == '(') {
        mRest.remove_prefix(1);
        ReadSum();
        if (Next() != ')') throw std::runtime_error("a bracket is not closed");
        mRest.remove_prefix(1);
    } else if (isLetter(first)) {
        size_t length = 1;
        while (length < mRest.size() && (isLetter(mRest[length]) || isDigit(mRest[length]))) ++length;
        std::string name(mRest.substr(0, length));
        parameters[name] = 0;
        mSteps.push_back({'@', 0, name});
        mRest.remove_prefix(length);
    } else {
        double number = 0;
        // The fixed format reads no exponent: "2e3" yields 2, and the rest, "e3", is then refused.
        // At the end of the text the range is empty, which is an error as well.
        auto read = FromChars(mRest.data(), mRest.data() + mRest.size(), number, std::chars_format::fixed);
        if (read.ec != std::errc()) throw std::runtime_error(fmt::format("no number or name at '{}'", mRest));
        mSteps.push_back({'#', number});
        mRest.remove_prefix(read.ptr - mRest.data());
    }
    --mDepth;
}

double Expression::Evaluate() const {
    std::vector<double> stack;
    for (auto& step : mSteps) {
        if (step.kind == '#') {
            stack.push_back(step.number);
        } else if (step.kind == '@') {
            stack.push_back(parameters.at(step.name));
        } else if (step.kind == '~') {
            stack.back() = -stack.back();
        } else {
            // The right side was pushed last, so it comes off first: with 8 and then 2 on the
            // stack, '/' leaves 4.
            double right = stack.back();
            stack.pop_back();
            double& left = stack.back();
            left = step.kind == '+'   ? left + right
                   : step.kind == '-' ? left - right
                   : step.kind == '*' ? left * right
                                      : left / right;
        }
    }
    return stack.back();
}

std::optional<Expression> ExpressionHelper::TryEvaluate(const std::string& expressionStr) {
    try {
        return Expression(expressionStr);
    } catch (const std::exception&) {
        LogError(expressionStr);
        LogFailure();
        return std::nullopt;
    }
}
