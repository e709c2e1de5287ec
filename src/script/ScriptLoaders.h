#pragma once

#include "loading/ILoadable.h"
#include "script/gsCommandFunction.h"

#include <memory>

// Base class of the loaders of <ScriptFunction>, <gsCmd>, <gsVal> and <gsResult>. Each loader builds its part
// of a script. At the end of its element, it passes itself to the loader of the parent element.
class gsScriptLoader : public ILoadable
{
public:
    void OnChildElement(IElementLoad& element) override;

    // The script function that contains the element. Null outside a function.
    const gsCommandFunction* GetFunction() const { return m_function; }
    // True if this element or an element around it was rejected. A <gsResult> is also rejected if the command
    // in it was rejected. Faults that only result from a rejection aren't logged.
    bool IsDropped() const { return m_dropped; }

protected:
    const gsCommandFunction* m_function = nullptr;
    bool m_dropped = false;
};

// Base class of the loaders whose elements produce a command: <gsCmd>, <gsVal> and <gsResult>.
class gsCommandLoader : public gsScriptLoader
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override;
    void EndLoad(ILoadable* parent) override;
    // Returns the element's command. Null if there is none.
    std::unique_ptr<gsBaseCommand> TakeCommand() { return std::move(m_command); }

protected:
    std::unique_ptr<gsBaseCommand> m_command;
};

// Loads a function with its commands: <ScriptFunction type="NAME">
class gsCommandFunctionLoader final : public gsScriptLoader
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override;
    void AddChild(ILoadable* child) override;
    void EndLoad(ILoadable* parent) override;
    std::unique_ptr<gsCommandFunction> TakeFunction() { return std::move(m_product); }

private:
    std::unique_ptr<gsCommandFunction> m_product;
};
