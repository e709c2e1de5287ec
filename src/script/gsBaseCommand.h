#pragma once

#include "loading/IData.h"

#include <string>

class IElementLoad;
class gsCommandParametr;

// A command or a literal value in a script. The value of a command can be read after Execute.
class gsBaseCommand : public IData
{
public:
    // What the script function waits for when it reaches this command.
    enum class WaitKind {
        None,
        Previous, // the effect that the previous command starts
        Time,
        All, // the effects that all previous commands start
    };

    virtual void Load(IElementLoad& element) = 0;

    virtual WaitKind GetWaitKind() const { return WaitKind::None; }
    // Sets whether the script function will wait for the effect that this command starts.
    virtual void SetContext(bool awaited) { m_awaited = awaited; }

    // Executes the command. If a command of a script function returns false, the function ends.
    virtual bool Execute(gsCommandParametr& context) = 0;

    virtual const std::string& GetString() const;
    // Returns the value as an integer, or -1 if it isn't a number. If `allowWords` is true, "true" is 1 and
    // "false" is 0.
    virtual int AsInt(bool allowWords) const;
    virtual bool AsBool() const;
    virtual float AsFloat() const;
    // True if the value must be compared as a boolean, not as a number.
    virtual bool IsBoolean() const { return false; }
    // Returns the value as text for the log.
    virtual std::string Describe() const;

protected:
    bool IsAwaited() const { return m_awaited; }

private:
    bool m_awaited = false;
};
