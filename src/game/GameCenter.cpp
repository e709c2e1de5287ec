/*
 * Shows or hides nodes that it finds by name under the stage's root, and ignores names without a
 * node.
 */
#include "game/GameCenter.h"

#include "scene/Stage.h"
#include "scene/TransformNode.h"

void GameCenter::SetNodeVisible(const char* name, bool visible)
{
    if (TransformNode* node = Stage::Instance().GetRoot()->FindChild(name))
        node->SetVisible(visible);
}

void GameCenter::ShowButtons()
{
    SetNodeVisible("iGCTRAchiv", true);
    SetNodeVisible("iGCTRBoard", true);
}
