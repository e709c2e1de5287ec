// Loaders for the document elements that describe actions. Each loader adds its action to the registry.

#include "adventure/actions/advActionRegistry.h"
#include "adventure/actions/advItemAction.h"
#include "adventure/actions/advScriptAction.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "script/ScriptLoaders.h"

#include <set>

namespace {
// Takes ownership of the action and passes it to the registry even after logging a problem. If
// both the panel and the name are missing, only the missing panel is logged. The name must be read
// before the move at the end, which empties the pointer.
void Register(std::unique_ptr<advActionBase> action, IElementLoad& element)
{
    const std::string panelName = Attribute("PanelName", element).GetText();
    if (panelName.empty())
        Log("%s: the action \"%s\" has no PanelName, so no scene uses it", element.GetPlace().c_str(),
            action->GetName().c_str());
    else if (action->GetName().empty())
        Log("%s: an action of %s has no name: once it has run, all unnamed ones count as executed",
            element.GetPlace().c_str(), panelName.c_str());
    advActionRegistry::Instance().AddAction(panelName, std::move(action), element.GetPlace());
}

// Loads <AdventureAction>, whose child elements are its script blocks.
class gsAdvScriptActionLoader final : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        // The registry owns the action from here on. The plain pointer is kept because the script
        // blocks arrive later, through AddChild, so the action must stay alive until the last of
        // them is added.
        auto action = std::make_unique<advScriptAction>(element);
        m_action = action.get();
        Register(std::move(action), element);
    }

    void OnChildElement(IElementLoad& element) override
    {
        if (std::string_view(element.GetName()) != "ScriptFunction")
            LogIgnoredElement(element.GetPlace());
    }

    // Moves the script block out of the child's loader and into the action. A child with another
    // kind of loader is skipped silently, because OnChildElement already reports elements by their
    // name.
    void AddChild(ILoadable* child) override
    {
        auto* loader = dynamic_cast<gsCommandFunctionLoader*>(child);
        if (!loader)
            return;
        std::unique_ptr<gsCommandFunction> function = loader->TakeFunction();
        // The place and the type are copied first, because the messages below need them after the
        // function has been moved away.
        const std::string place = function->GetPlace();
        const std::string type = function->GetType();
        // The type is recorded only if the action accepts the block. With two "logic" blocks, the
        // first insert succeeds and the second fails, which logs the message. By then, the second
        // block is already in the action.
        if (!m_action->SetScriptBlock(std::move(function)))
            LogIgnoredElement(place);
        else if (!m_blocks.insert(type).second)
            Log("%s: the action \"%s\" has a second \"%s\" block, which replaces the first", place.c_str(),
                m_action->GetName().c_str(), type.c_str());
    }

private:
    void LogIgnoredElement(const std::string& place) const
    {
        Log("%s: the action \"%s\" can only contain a <ScriptFunction> of the type \"condition\", "
            "\"visual\" or \"logic\": this element is ignored",
            place.c_str(), m_action->GetName().c_str());
    }

    advScriptAction* m_action = nullptr;
    // The types of the blocks accepted so far. Nothing clears this set, so the check for a second
    // block relies on a separate loader for each element.
    std::set<std::string> m_blocks;
};

// Loads <AdventureItemAction name="item_NAME" PanelName="CHAPTER_LOCATION"/>.
class AdventureItemActionLoad final : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        Register(std::make_unique<advItemAction>(Attribute("name", element).GetText()), element);
    }
};

// Nothing uses these two objects after their construction, which ties the name of an element to
// its loader.
const RegisterElement<gsAdvScriptActionLoader> actionElement("AdventureAction");
const RegisterElement<AdventureItemActionLoad> itemActionElement("AdventureItemAction");
} // namespace
