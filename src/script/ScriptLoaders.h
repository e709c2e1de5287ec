#pragma once

#include "loading/ILoadable.h"
#include "script/gsCommandFunction.h"

#include <memory>

// Base of the loaders of <ScriptFunction>, <gsCmd>, <gsVal> and <gsResult>: each builds its part of a script
// and hands itself to its parent when its element ends.
class gsScriptLoader : public ILoadable
{
public:
    void OnChildElement(IElementLoad& element) override;

    // The function that the element stands in; null outside of one.
    const gsCommandFunction* GetFunction() const { return m_function; }
    // The element, or one around it, was refused: nothing more is said about what it holds.
    bool IsDropped() const { return m_dropped; }

protected:
    const gsCommandFunction* m_function = nullptr;
    bool m_dropped = false;
};

// The loaders of <gsCmd>, <gsVal> and <gsResult>, as their parent sees them.
class gsCommandLoader : public gsScriptLoader
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override;
    void EndLoad(ILoadable* parent) override;
    // Null when the element gave no command.
    std::unique_ptr<gsBaseCommand> TakeCommand() { return std::move(m_command); }

protected:
    std::unique_ptr<gsBaseCommand> m_command;
};

// <ScriptFunction type="NAME">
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
