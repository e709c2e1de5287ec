#pragma once

#include "core/App.h"
#include "render/Gfx.h"
#include "scene/GfxCache.h"
#include "scene/Model.h"
#include "scene/ModelTable.h"
#include "scene/Stage.h"
#include "support/StubApplication.h"
#include "text/FontTable.h"

// Starts a renderer without any models, and a stub of the application, which some elements of a document
// need.
inline Gfx& StartGfx()
{
    static StubApplication application;
    application.calls.clear();
    App::SetGraphics(false);
    Stage::Destroy();
    GfxCache::Destroy();
    ModelTable::Destroy();
    FontTable::Destroy();
    Gfx::Destroy();
    Stage::Instance();
    Gfx::Instance().Initialize(1280, 720, true, 32, false, false);
    return Gfx::Instance();
}

// Uses a model as a game does: shows, scales and turns it, points at it, and animates it.
inline void UseModel(std::shared_ptr<const MODEL_DESCRIPTOR> description)
{
    Model* model = Model::Create(nullptr);
    model->SetModel(std::move(description));
    for (const float scale : {1.0f, 0.0f, -3.0f}) {
        model->SetScale({scale, scale});
        model->SetRotation(scale);
        Gfx::Instance().DrawScene();
        Gfx::Instance().FlushQueue();
        Gfx::Instance().RunFrameCallbacks();
        model->HitTest({10, 10});
        model->HitTestRadius({10, 10}, 5);
        model->Intersects(*model);
    }
    model->SetSpriteAnimsProgress(0.7f);
    model->SetSort(5, true, true);
    model->SetLayer(7, true);
    model->FindMorphSprite();
    model->SetMorphVertex(3, {1, 1});
    model->LoadMask();
    model->Release();
}
