#pragma once

#include "support/GameTest.h"

#include "render/Gfx.h"
#include "scene/Model.h"

// Shows models from documents.
class SceneTest : public GameTest
{
protected:
    static Model* Show(const char* name, TransformNode* parent = nullptr)
    {
        Model* model = Model::Create(parent);
        model->SetName(name);
        EXPECT_TRUE(model->SetModelByName(name)) << name;
        return model;
    }

    // A point on the screen, and whether the model must be hit there or within the radius.
    struct HitCase {
        const char* model;
        math::vector2 point;
        float radius;
        bool hit;
    };
    static void ExpectHit(Model& model, const HitCase& c)
    {
        EXPECT_EQ(model.HitTestRadius(c.point, c.radius), c.hit)
            << c.model << " " << c.point.x << " " << c.point.y << " " << c.radius;
    }

    // Creates a texture that documents can use by this name. `paint` returns the colour of each pixel.
    template <class Paint>
    static void MakeTexture(const char* name, int width, int height, Paint paint)
    {
        Gfx& gfx = Gfx::Instance();
        const int texture = gfx.CreateTexture(width, height);
        int pitch = 0;
        std::uint32_t* pixels = gfx.LockTexture(texture, pitch);
        ASSERT_TRUE(pixels);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x)
                pixels[y * (pitch / 4) + x] = paint(x, y);
        }
        gfx.UnlockTexture(texture);
        gfx.RegisterTextureName(texture, name);
    }
};
