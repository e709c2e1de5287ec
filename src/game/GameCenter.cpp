#include "game/GameCenter.h"

#include "scene/Stage.h"
#include "scene/TransformNode.h"

namespace {
constexpr const char* ACHIEVEMENTS_BUTTON = "iGCTRAchiv";
}

void GameCenter::SetNodeVisible(const char* name, bool visible)
{
    if (TransformNode* node = Stage::Instance().GetRoot()->FindChild(name))
        node->SetVisible(visible);
}

void GameCenter::ShowButtons()
{
    SetNodeVisible(ACHIEVEMENTS_BUTTON, true);
    SetNodeVisible("iGCTRBoard", true);
}

const char* GameCenter::GetOtherNodeName(const TransformNode& node)
{
    return node.GetName() == ACHIEVEMENTS_BUTTON ? nullptr : node.GetName().c_str();
}
