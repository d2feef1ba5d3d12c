/*
 * Turns directions into headings and back, reads and sets an object's angles, and carries out
 * comparisons and sums that are chosen by an enum value. The functions keep no state between
 * calls. Angles are in degrees throughout, and radians appear only around the calls of sin, cos
 * and acos.
 */
#include "MathHelper.h"

#include <algorithm>

#include "engine/object/Object.h"

namespace MathHelper {
namespace {
constexpr float kDegrees = 57.29578f;  // in one radian
}

// acos alone cannot tell left from right, so the sign of x decides. (-1, 0) gives 90; (1, 0) gives
// -90, which FixAngle turns into 270.
float GetRotationByDirection(Vec3 direction) {
    float square = direction.x * direction.x + direction.y * direction.y;
    // A direction of almost no length would divide by zero, so it counts as 0. The clamp catches a
    // rounding error just beyond 1, for which acos has no answer.
    float angle = square < 1e-15f ? 0 : std::acos(std::clamp(direction.y / std::sqrt(square), -1.f, 1.f)) * kDegrees;
    return FixAngle(direction.x > 0 ? -angle : angle);
}

// Here 90 is +x, while GetRotationByDirection answers 270 for +x, so the two do not undo each
// other.
Vec3 GetDirectionByRotation(float rotation) {
    return {std::sin(rotation / kDegrees), 0, std::cos(rotation / kDegrees)};
}

float FixAngle(float angle) {
    // fmod keeps the sign: -450 becomes -90, and the return adds 360 to make 270.
    angle = std::fmod(angle, 360.f);
    // A tiny negative angle plus 360 is 360.
    return angle < 0 ? std::fmod(angle + 360, 360.f) : angle;
}

void SetRotation(Object& object, float angel) {
    Vec3 angles = object.Angles();
    object.SetAngles({angles.x, angel, angles.z});
}

float GetRotation(const Object& object) { return object.Angles().y; }

void Fix2DRotation(Object& object) {
    Vec3 angles = object.Angles();
    object.SetAngles({90, angles.y, angles.z});
}

Vec3 ConvertFlatVectorXZ(Vec3 vector) { return {vector.x, 0, vector.z}; }
Vec3 ConvertFlatVectorXY(Vec3 vector) { return {vector.x, vector.y, 0}; }
float Vector3DistanceXZ(Vec3 point1, Vec3 point2) { return ConvertFlatVectorXZ(point1 - point2).Length(); }
bool IsVectorEqual(Vec3 v1, Vec3 v2) { return v1.x == v2.x && v1.y == v2.y; }

bool IsJudgeTrue(float left, float right, JudgeType judgeType) {
    switch (judgeType) {
        case JudgeType::GT:
            return left > right;
        case JudgeType::LT:
            return left < right;
        case JudgeType::E:
            return left == right;
        case JudgeType::GTE:
            return left >= right;
        case JudgeType::LTE:
            return left <= right;
        case JudgeType::NE:
            return left != right;
    }
    // Reached only by a number that is none of the enum's names.
    return false;
}

float GetOperatorResult(float oldValue, float operatorValue, OperatorType operatorType) {
    switch (operatorType) {
        case OperatorType::Increase:
            return oldValue + operatorValue;
        case OperatorType::Reduce:
            return oldValue - operatorValue;
        case OperatorType::Multiply:
            return oldValue * operatorValue;
        case OperatorType::Divide:
            return oldValue / operatorValue;
        case OperatorType::Equal:
            return operatorValue;
        case OperatorType::Modulo:
            // The result takes the sign of oldValue: -7 modulo 3 is -1.
            return std::fmod(oldValue, operatorValue);
    }
    return oldValue;
}

}  // namespace MathHelper
