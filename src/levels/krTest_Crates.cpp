#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"

namespace {
// A scene to try data in: the class adds nothing.
class krTest_Crates : public krAdventure
{
};

const RegisterLevel<krTest_Crates> registration("crates", "TestChapter");
} // namespace
