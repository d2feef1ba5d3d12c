#pragma once
// Angles in degrees, the flat x-z and x-y planes, and rules that are written as data: "greater than", "multiply by".

#include <type_traits>

#include "Prelude.h"

namespace engine {
class Object;
}

enum class JudgeType { GT = 1, LT, E, GTE, LTE, NE };
ENUM_NAMES(JudgeType, GT, LT, E, GTE, LTE, NE)

enum class OperatorType { Increase = 1, Reduce, Multiply, Divide, Equal, Modulo };
ENUM_NAMES(OperatorType, Increase, Reduce, Multiply, Divide, Equal, Modulo)

namespace MathHelper {

// The heading of a direction in the x-y plane: 0 is up, 90 is left. And the direction of a heading in the x-z plane.
float GetRotationByDirection(Vec3 direction);
Vec3 GetDirectionByRotation(float rotation);
// The same angle in [0, 360).
float FixAngle(float angle);

// The turn about the y axis; the other two stay.
void SetRotation(Object& object, float angel);
float GetRotation(const Object& object);
// Lays a flat picture into the x-z plane.
void Fix2DRotation(Object& object);

Vec3 ConvertFlatVectorXZ(Vec3 vector);
Vec3 ConvertFlatVectorXY(Vec3 vector);
float Vector3DistanceXZ(Vec3 point1, Vec3 point2);
bool IsVectorEqual(Vec3 v1, Vec3 v2);  // z is not compared

bool IsJudgeTrue(float left, float right, JudgeType judgeType);
float GetOperatorResult(float oldValue, float operatorValue, OperatorType operatorType);

// num, kept between min and max.
template <class Min, class Max, class Num>
auto CompareNumber(Min min, Max max, Num num) {
    using T = std::common_type_t<Min, Max, Num>;
    return T(num) < T(min) ? T(min) : T(num) > T(max) ? T(max) : T(num);
}

}  // namespace MathHelper
