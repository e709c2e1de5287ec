// The script commands for the diary. Their first two arguments are the chapter and the number of a page,
// except for krAddFactToCase.

#include "adventure/actions/advCommandParametr.h"
#include "adventure/scene/advAdventure2.h"
#include "input/Mouse.h"
#include "script/gsScriptCommand.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"

namespace {
class DiaryCommand : public gsScriptCommand
{
public:
    using gsScriptCommand::gsScriptCommand;

protected:
    const std::string& Chapter() const { return Text(0); }
    int Page() const { return Argument(1).AsInt(false); }

    // Adds a fact or a clue. The third argument is the name of the scene's node from which a card flies into
    // the book. If the scene has no such node, the book stays closed.
    bool AddFind(bool (krDiary::*add)(const std::string&, int, Model*), const gsCommandParametr& context)
    {
        // Drop the second press of a double click. If the book stays closed, this press could hit the object
        // behind the page.
        Mouse::Instance().DropSecondPress();
        if (const advAdventure2* scene = GetScene(context))
            (krDiary::Instance().*add)(Chapter(), Page(),
                                       Text(2).empty() ? nullptr : scene->FindObject(Text(2)));
        return true;
    }
};

SCRIPT_COMMAND(krAddFactToDairy, DiaryCommand, .arguments = 3)
{
    return AddFind(&krDiary::AddFact, context);
}

SCRIPT_COMMAND(krAddClueToDiary, DiaryCommand, .arguments = 3)
{
    return AddFind(&krDiary::AddClue, context);
}

SCRIPT_COMMAND(krActivateStory, DiaryCommand, .arguments = 3)
{
    krDiary::OpenPage(Chapter(), Page(), krDiary::STORY);
    if (Bool(2))
        krDiary::Instance().Open(Chapter(), false);
    return true;
}

SCRIPT_COMMAND(krActivateClue, DiaryCommand, .arguments = 2)
{
    krDiary::OpenPage(Chapter(), Page(), krDiary::CLUES);
    return true;
}

SCRIPT_COMMAND(krDeactivateClue, DiaryCommand, .arguments = 2)
{
    krDiary::DeactivatePage(Chapter(), Page(), krDiary::CLUES);
    return true;
}

SCRIPT_COMMAND(krAddFactToCase, gsScriptCommand, .arguments = 2)
{
    krFacts::Instance().AddFact(Text(0), Bool(1));
    return true;
}
} // namespace
