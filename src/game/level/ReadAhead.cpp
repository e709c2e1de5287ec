#include "game/level/ReadAhead.h"

#include "render/Gfx.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/ModelTable.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
struct PicturesOfLevel : Component {
    std::shared_ptr<const Gfx::PicturesAhead> pictures;
};

void AddPictures(const MODEL_DESCRIPTOR& model, std::vector<std::string>& names)
{
    const auto add = [&names](const SPRITE_DESCRIPTOR& picture) {
        if (!picture.texture.empty() && !picture.IsVideo())
            names.push_back(picture.texture);
    };
    for (const SPRITE_DESCRIPTOR& picture : model.sprites)
        add(picture);
    for (const ANIM_DESCRIPTOR& animation : model.animations)
        std::ranges::for_each(animation.frames, add);
    for (const MORPH_DESCRIPTOR& morph : model.morphs)
        add(morph.sprite);
}
} // namespace

void ReadAhead(PaneObject* level, const std::string& panels)
{
    if (!level)
        return;
    std::vector<std::string> names;
    for (const auto& control : PanelManager::Instance().FindControlDescriptors(panels.c_str(), "*")) {
        if (const auto model = ModelTable::Instance().FindModelDescriptor(control->model.c_str()))
            AddPictures(*model, names);
    }
    if (names.empty())
        return;
    auto component = std::make_unique<PicturesOfLevel>();
    component->pictures = Gfx::Instance().ReadAhead(std::move(names));
    level->AddComponent(std::move(component));
}
