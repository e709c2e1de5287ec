#pragma once

#include "loading/IData.h"

#include <string>

class IElementLoad;
class gsCommandParametr;

// A node of a script: it is executed, and then its value can be read as a text, a number or a truth.
class gsBaseCommand : public IData
{
public:
    // What a node asks of the function that it stands in.
    enum class WaitKind {
        None,
        Previous, // to wait for what the command before it starts
        Time,
        All, // to wait for what all commands before it start
    };

    virtual void Load(IElementLoad& element) = 0;

    virtual WaitKind GetWaitKind() const { return WaitKind::None; }
    // Whether the function is going to wait for what this command starts.
    virtual void SetContext(bool awaited) { m_awaited = awaited; }

    // False ends the function.
    virtual bool Execute(gsCommandParametr& context) = 0;

    virtual const std::string& GetString() const;
    // -1 for what is no number; with the words, "true" is 1 and "false" 0.
    virtual int AsInt(bool allowWords) const;
    virtual bool AsBool() const;
    virtual float AsFloat() const;
    // Such a value is compared as a truth, not as a number.
    virtual bool IsBoolean() const { return false; }
    // The value as the log shows it.
    virtual std::string Describe() const;

protected:
    bool IsAwaited() const { return m_awaited; }

private:
    bool m_awaited = false;
};
