#pragma once
// The window's painter. It keeps a whole frame as one list of four-cornered pieces, so that the frame can be shown in a
// few calls, and shown again for a picture of it.

#include <algorithm>
#include <vector>

#include "Glyphs.h"
#include "Painter.h"
#include "Textures.h"

namespace engine {

class FramePainter final : public Painter {
  public:
    explicit FramePainter(SDL_Renderer* renderer, bool inBackground = false);  // see Textures

    void Begin(Vec2 windowSize);
    // Draws everything since Begin.
    void Show();
    void TexturesLost();
    void FreeMemory() { mTextures.FreeMemory(); }

    void Draw(const Picture& picture, Rect part, Rect place, const Matrix& toWindow, Colour tint) override;
    void Fill(Rect place, const Matrix& toWindow, Colour colour) override;
    void Draw(const TextBlock& text, Vec2 origin, const Matrix& toWindow, float alpha) override;
    void Triangles(const std::vector<Corner>& corners, const Matrix& toWindow, const Picture* picture) override;
    void BeginClip(Rect place, const Matrix& toWindow) override;
    void EndClip() override;

  private:
    struct Vertex {
        Vec2 at;
        Colour colour;
        Vec2 onPage;  // 0 to 1
    };
    struct Bounds {
        float left, top, right, bottom;
        bool operator==(const Bounds&) const = default;
        Bounds Common(const Bounds& o) const {
            return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right), std::min(bottom, o.bottom)};
        }
        bool Empty() const { return !(left < right && top < bottom); }
    };
    struct Batch {
        int page;
        Bounds clip;
        int pieces;
    };
    // A parallelogram in the window.
    struct Place {
        Vec2 corner, across, down;
        Place(Rect place, const Matrix& m)
            : corner(m * Vec2{place.x, place.y + place.height}),
              across{m.a * place.width, m.b * place.width},
              down{-m.c * place.height, -m.d * place.height} {}
        Place(Vec2 corner, Vec2 across, Vec2 down) : corner(corner), across(across), down(down) {}
        Bounds Around() const {
            return {corner.x + std::min(across.x, 0.f) + std::min(down.x, 0.f),
                    corner.y + std::min(across.y, 0.f) + std::min(down.y, 0.f),
                    corner.x + std::max(across.x, 0.f) + std::max(down.x, 0.f),
                    corner.y + std::max(across.y, 0.f) + std::max(down.y, 0.f)};
        }
    };
    void Add(int page, Rect area, const Place& place, Colour colour);
    void AddPlain(int page, Rect area, const Place& place, Colour colour);
    void AddInParts(int page, Rect area, const Place& place, Colour colour);
    void AddPiece(int page, const Vertex (&corners)[4]);

    SDL_Renderer* mRenderer;
    const bool mSoftware;  // SDL draws without a graphics chip
    Textures mTextures;
    Glyphs mGlyphs;
    bool mTexturesLost = false, mToldFault = false;
    float mTextScale = 0;
    std::vector<Bounds> mClips;  // the last one counts
    std::vector<Vertex> mVertices;
    std::vector<Batch> mBatches;
    std::vector<int> mIndices;  // the same two triangles for every piece
};

}  // namespace engine
