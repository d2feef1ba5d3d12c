#pragma once
// The small value types that places, sizes and colours are made of. y points up, angles turn counter-clockwise.

#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;
    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    bool operator==(const Vec2&) const = default;
    float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;
    Vec3() = default;
    Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    operator Vec2() const { return {x, y}; }
    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    bool operator==(const Vec3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // x and y are the corner with the lowest values
    Vec2 Size() const { return {width, height}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    bool operator==(const Rect&) const = default;
};

// Distances from the four edges: paddings and the fixed corners of stretched pictures.
struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Insets&) const = default;
};

struct Colour {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Colour&) const = default;
    Colour operator*(Colour o) const {
        auto mix = [](int x, int y) { return uint8_t((x * y + 127) / 255); };
        return {mix(r, o.r), mix(g, o.g), mix(b, o.b), mix(a, o.a)};
    }
    Colour Faded(float alpha) const {
        return {r, g, b, uint8_t(float(a) * (alpha < 0 ? 0 : alpha > 1 ? 1 : alpha) + 0.5f)};
    }
};

// What is done to the looks of an object and everything in it.
struct Shade {
    Colour colour;
    float blend = 0;  // how much the colour replaces their own: 1 leaves only their outline
    float alpha = 1;
    // Together with the shade around it. The nearest colour counts.
    Shade In(const Shade& around) const {
        Shade both = blend > 0 ? *this : around;
        both.alpha = alpha * around.alpha;
        return both;
    }
};

// A place, turn and scale in the plane: maps (x, y) to (a x + c y + tx, b x + d y + ty).
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Matrix operator*(const Matrix& m) const {
        Vec2 moved = *this * Vec2{m.tx, m.ty};
        return {a * m.a + c * m.b, b * m.a + d * m.b, a * m.c + c * m.d, b * m.c + d * m.d, moved.x, moved.y};
    }
    Matrix Inverse() const {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        Matrix m{d / det, -b / det, -c / det, a / det, 0, 0};
        m.tx = -(m.a * tx + m.c * ty);
        m.ty = -(m.b * tx + m.d * ty);
        return m;
    }
    static Matrix Place(Vec2 at, float degrees, Vec2 scale) {
        if (degrees == 0) return {scale.x, 0, 0, scale.y, at.x, at.y};
        float r = degrees * 0.01745329252f, s = std::sin(r), k = std::cos(r);
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, at.x, at.y};
    }
};

}  // namespace engine
