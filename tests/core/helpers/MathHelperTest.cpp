/*
 * Checks angles, headings, comparison and arithmetic by rule, bounds and distances. Angles are
 * degrees from 0 up to, but not including, 360, and the functions that turn an object keep to that
 * range too.
 */
#include "core/helpers/MathHelper.h"

#include <gtest/gtest.h>

#include "engine/object/Object.h"

using namespace MathHelper;

TEST(MathHelper, BringsAnglesIntoOneTurn) {
    // -1e-8 is the delicate case: adding 360 to it rounds to 360 in a float, which is outside the
    // range. The result for -1e30 is compared with itself, so there the range checks below do the
    // work.
    struct {
        float angle, fixed;
    } cases[] = {{-30, 330}, {725, 5}, {360, 0}, {-360, 0}, {-725, 355}, {-1e-8f, 0}, {-1e30f, FixAngle(-1e30f)}};
    for (auto& c : cases) {
        EXPECT_FLOAT_EQ(FixAngle(c.angle), c.fixed);
        EXPECT_GE(FixAngle(c.angle), 0);
        EXPECT_LT(FixAngle(c.angle), 360);
    }
}

TEST(MathHelper, TellsTheHeadingOfADirection) {
    // The heading is taken from x and y, with 0 along +y and 90 along -x. z does not count, and a
    // direction without x and y gives 0.
    struct {
        Vec3 direction;
        float rotation;
    } cases[] = {{{0, 2}, 0}, {{-1, 0}, 90}, {{0, -1}, 180}, {{1, 0}, 270}, {{-3, 3, 9}, 45}, {{0, 0, 5}, 0}};
    for (auto& c : cases) EXPECT_NEAR(GetRotationByDirection(c.direction), c.rotation, 1e-3);
    // The way back uses other axes: it lies in x and z, and 90 points along +x.
    EXPECT_NEAR(GetDirectionByRotation(90).x, 1, 1e-6);
    EXPECT_NEAR(GetDirectionByRotation(180).z, -1, 1e-6);
}

TEST(MathHelper, ComparesAndReckonsByRule) {
    struct {
        // A value that is no rule makes the comparison false. In the arithmetic below it returns
        // the first number unchanged.
        JudgeType rule;
        bool less, same, more;
    } rules[] = {{JudgeType::GT, false, false, true}, {JudgeType::LT, true, false, false},
                 {JudgeType::E, false, true, false},  {JudgeType::GTE, false, true, true},
                 {JudgeType::LTE, true, true, false}, {JudgeType::NE, true, false, true},
                 {JudgeType(0), false, false, false}};
    for (auto& c : rules) {
        EXPECT_EQ(IsJudgeTrue(1, 2, c.rule), c.less);
        EXPECT_EQ(IsJudgeTrue(2, 2, c.rule), c.same);
        EXPECT_EQ(IsJudgeTrue(3, 2, c.rule), c.more);
    }
    // All work on -7 and 2. Equal takes the second number, and Modulo keeps the sign of the first:
    // -7 = -3 * 2 - 1.
    struct {
        OperatorType rule;
        float result;
    } operators[] = {{OperatorType::Increase, -5}, {OperatorType::Reduce, -9}, {OperatorType::Multiply, -14},
                     {OperatorType::Divide, -3.5}, {OperatorType::Equal, 2},   {OperatorType::Modulo, -1},
                     {OperatorType(0), -7}};
    for (auto& c : operators) EXPECT_EQ(GetOperatorResult(-7, 2, c.rule), c.result);
}

TEST(MathHelper, KeepsNumbersBetweenBounds) {
    EXPECT_EQ(CompareNumber(0, 1, 1.5f), 1);
    EXPECT_EQ(CompareNumber(0, 10, -3), 0);
    EXPECT_EQ(CompareNumber(0.5f, 1.5f, 0), 0.5f);
    // 2^39 does not fit into 32 bits, so the type must stay wide.
    EXPECT_EQ(CompareNumber(0, int64_t(1) << 40, int64_t(1) << 39), int64_t(1) << 39);
}

TEST(MathHelper, MeasuresInThePlane) {
    // The height is ignored: sides of 3 and 4 give 5.
    EXPECT_EQ(Vector3DistanceXZ({0, 9, 0}, {3, -9, 4}), 5);
    // Equality looks at x and y, so a different z does not matter.
    EXPECT_TRUE(IsVectorEqual({1, 2, 3}, {1, 2, 4}));
    EXPECT_FALSE(IsVectorEqual({1, 2, 3}, {1, 3, 3}));
}

TEST(MathHelper, TurnsObjectsAboutOneAxis) {
    Object* ship = Object::Make("ship");
    ship->SetAngles({-10, 20, 30});
    SetRotation(*ship, -90);
    // -90 about y reads as 270, and the x angle -10 set before reads as 350. Fix2DRotation then
    // changes x alone, to 90.
    EXPECT_EQ(ship->Angles(), Vec3(350, 270, 30));
    EXPECT_EQ(GetRotation(*ship), 270);
    Fix2DRotation(*ship);
    EXPECT_EQ(ship->Angles(), Vec3(90, 270, 30));
    EndSingletons();
}
