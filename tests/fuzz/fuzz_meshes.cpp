// Fuzzes a mesh document, and draws the mesh in a small invisible window.
#include "app/Application.h"
#include "core/Singleton.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "platform/Window.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/sprites/Sprite3D.h"

#include <cstdlib>

namespace {
Gfx& StartGfx()
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    static Window window;
    if (!window.Exists()) {
        window.Connect(true);
        window.Create("fuzz", 64, 64, true);
        Gfx::SetWindow(&window);
        Gfx::Instance().Initialize(64, 64, true, 32, false, true);
        // Free everything before the graphics driver shuts down at exit. Otherwise, the leak checker may
        // report memory of the driver.
        std::atexit([] {
            SingletonRegistry::DestroyAll();
            window.Destroy();
        });
    }
    return Gfx::Instance();
}
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    Gfx& gfx = StartGfx();
    Model* model = Model::Create(nullptr);
    model->SetPosition({32, 32});
    Sprite3D* sprite = model->AddSprite(std::make_unique<Sprite3D>(model));
    XMLDocumentLoad document("Mesh");
    document.SetParent(sprite);
    document.Parse(std::string(reinterpret_cast<const char*>(data), size).c_str(), 0);
    if (sprite->BuildMesh())
        gfx.Render();
    model->Release();
    return 0;
}
