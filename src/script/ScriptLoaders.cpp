/*
 * Builds script functions and their commands from nested elements. At the start of an element,
 * Load copies the surrounding function and the rejected state from the parent loader. At the end,
 * EndLoad passes the loader to the parent's AddChild, which takes the finished command out of it.
 * So context travels inwards and commands travel outwards. A rejected command leaves no command
 * behind, and its parent is told, so that one mistake in a script gives one log line.
 */
#include "script/ScriptLoaders.h"

#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "script/gsScriptCommand.h"
#include "script/gsValueCommand.h"

#include <utility>

void gsScriptLoader::OnChildElement(IElementLoad& element)
{
    const std::string_view name = element.GetName();
    if (!m_dropped && name != "gsCmd" && name != "gsVal" && name != "gsResult")
        Log("%s: <%s> isn't part of a script, and is ignored", element.GetPlace().c_str(), element.GetName());
}

void gsCommandLoader::Load(ILoadable* parent, IElementLoad&)
{
    if (const auto* around = dynamic_cast<gsScriptLoader*>(parent)) {
        m_function = around->GetFunction();
        m_dropped = around->IsDropped();
    } else {
        // Under any other kind of parent, the command is built without a function. A null parent
        // counts as a rejection.
        m_dropped = !parent;
    }
}

void gsCommandLoader::EndLoad(ILoadable* parent)
{
    if (parent)
        parent->AddChild(this);
}

void gsCommandFunctionLoader::Load(ILoadable*, IElementLoad& element)
{
    m_product = std::make_unique<gsCommandFunction>(element.GetPlace());
    // Set the type before the children load: gsCmdLoader reads it to decide whether to trace a
    // command and whether the command may wait.
    m_product->SetName(Attribute("type", element).GetText());
    m_function = m_product.get();
}

void gsCommandFunctionLoader::AddChild(ILoadable* child)
{
    // The command is null if the child was rejected, and AddCommand then skips it.
    if (auto* loader = dynamic_cast<gsCommandLoader*>(child))
        m_product->AddCommand(loader->TakeCommand());
}

void gsCommandFunctionLoader::EndLoad(ILoadable* parent)
{
    if (parent)
        parent->AddChild(this);
}

namespace {
// Loads a literal value: <gsVal value="TEXT"/>
class gsValueLoader final : public gsCommandLoader
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        gsCommandLoader::Load(parent, element);
        m_command = std::make_unique<gsValueCommand>();
        m_command->Load(element);
    }
};

void LogSecond(IElementLoad& element, const char* around)
{
    Log("%s: a %s can only contain one <%s>: this one replaces the previous one", element.GetPlace().c_str(),
        around, element.GetName());
}

// Loads a <gsResult>, which contains one command.
class gsResultLoader final : public gsCommandLoader
{
public:
    void OnChildElement(IElementLoad& element) override
    {
        gsCommandLoader::OnChildElement(element);
        // m_command is only set once an earlier child has ended with a command, so a rejected
        // first child doesn't count.
        if (m_command)
            LogSecond(element, "<gsResult>");
    }

    void AddChild(ILoadable* child) override
    {
        if (auto* loader = dynamic_cast<gsCommandLoader*>(child)) {
            m_command = loader->TakeCommand();
            // Passing the rejection on lets the surrounding gsCmdLoader silence its command, which
            // would otherwise also report a missing result.
            m_dropped |= loader->IsDropped();
        }
    }
};

// Loads a command: <gsCmd type="NAME">, which contains the arguments and the <gsResult> of the command.
class gsCmdLoader final : public gsCommandLoader
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        gsCommandLoader::Load(parent, element);
        if (m_dropped) {
            element.LeaveOut();
            return;
        }
        const std::string type = Attribute("type", element).GetText();
        // A namespace is created directly. Its type is never looked up, so it can't be rejected as
        // unknown.
        if (Attribute("namespace", element).AsBool())
            m_command = std::make_unique<gsScriptCommand>();
        else
            m_command = gsScriptManager::Instance().CreateCommand(type);

        // The cast gives null if there is no command, and also if the command isn't a
        // gsScriptCommand. Both cases are rejected.
        m_named = dynamic_cast<gsScriptCommand*>(m_command.get());
        if (!m_named) {
            Log("%s: there is no script command \"%s\": it is ignored", element.GetPlace().c_str(),
                type.c_str());
            element.LeaveOut();
            m_command.reset();
            m_dropped = true;
            return;
        }
        // Load comes before SetUpFor, because it sets the label with which SetUpFor may log a
        // fault.
        m_named->Load(element);
        if (m_function)
            SetUpFor(*m_function);
    }

    void OnChildElement(IElementLoad& element) override
    {
        gsCommandLoader::OnChildElement(element);
        // The exchange is evaluated last, so only a <gsResult> sets the flag. The first one finds
        // it false, and each later one finds it true and is logged.
        if (m_named && std::string_view(element.GetName()) == "gsResult" && std::exchange(m_hasResult, true))
            LogSecond(element, "<gsCmd>");
    }

    void AddChild(ILoadable* child) override
    {
        auto* loader = dynamic_cast<gsCommandLoader*>(child);
        if (!loader || !m_named)
            return;
        // If one of two arguments was rejected, IsComplete would count one instead of two and log
        // a second fault. The command still does nothing when it runs, but silently.
        if (loader->IsDropped())
            m_named->SetFaultLogged();
        // A gsResultLoader is also a gsCommandLoader, so test for it first. Any other command
        // becomes the next argument.
        if (dynamic_cast<gsResultLoader*>(loader))
            m_named->SetResult(loader->TakeCommand());
        else
            m_named->AddArgument(loader->TakeCommand());
    }

    void EndLoad(ILoadable* parent) override
    {
        // Check the command now, so that the script's author sees its faults without playing the game up to
        // this point.
        //
        // Some commands need an object that another command has found. If the function already contains other
        // commands, one of them may find the object when the script runs. So don't report a missing object
        // yet.
        const bool isLater = dynamic_cast<gsCommandFunctionLoader*>(parent) && !m_function->IsEmpty();
        // A command in a <gsResult> passes the object check here, whichever command is around it.
        if (m_named && m_named->IsComplete())
            m_named->CheckHasObject(isLater || dynamic_cast<gsResultLoader*>(parent));
        // This adds the command to its parent, so it must follow the IsEmpty test: otherwise, the
        // function would never look empty, even for its first command.
        gsCommandLoader::EndLoad(parent);
    }

private:
    void SetUpFor(const gsCommandFunction& function)
    {
        m_named->SetTraced(function.GetType() == "visual" || function.GetType() == "logic");
        // The command stays in the function. When such a block runs, the context offers no
        // function to suspend, so a command like gmWait just returns true.
        if (!function.MayWait() && m_named->GetWaitKind() != gsBaseCommand::WaitKind::None)
            m_named->Fault("can't wait in a \"%s\" block, and does nothing", function.GetType().c_str());
    }

    // Points into the command that m_command owns at first and that the parent takes over in
    // EndLoad. Null if the command was rejected, which turns the other methods' work off.
    gsScriptCommand* m_named = nullptr;
    bool m_hasResult = false;
};

const RegisterElement<gsCommandFunctionLoader> functionElement("ScriptFunction");
const RegisterElement<gsCmdLoader> commandElement("gsCmd");
const RegisterElement<gsValueLoader> valueElement("gsVal");
const RegisterElement<gsResultLoader> resultElement("gsResult");
} // namespace
