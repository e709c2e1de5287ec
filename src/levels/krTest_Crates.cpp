#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"

namespace {
// A scene for trying out data. The class adds nothing.
class krTest_Crates : public krAdventure
{
};

const RegisterLevel<krTest_Crates> registration("crates", "TestChapter");
} // namespace
