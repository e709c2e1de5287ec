#pragma once

#include "script/gsBaseCommand.h"
#include "script/gsCommandParametr.h"
#include "script/gsScriptManager.h"

#include <memory>
#include <string>
#include <vector>

class Animator;

// A named command with its arguments and its result command: executes the arguments, does its work and tells
// the log. Plain, it is the "namespace" that only runs its result command.
class gsScriptCommand : public gsBaseCommand
{
public:
    // What a script has to give to the command.
    struct Signature {
        std::size_t arguments = 0;
        bool needsResult = false;
        // The commands that hand it what it works on; null when it needs nothing from them.
        const char* resultOf = nullptr;
    };
    gsScriptCommand() : m_signature{.needsResult = true} {}
    explicit gsScriptCommand(Signature signature) : m_signature(signature) {}

    // --- Building ---

    void Load(IElementLoad& element) override;
    // Traced, it logs each execution with its values and its result.
    void SetTraced(bool traced) { m_traced = traced; }
    void AddArgument(std::unique_ptr<gsBaseCommand> argument);
    void SetResult(std::unique_ptr<gsBaseCommand> result) { m_result = std::move(result); }
    // Whether it has been given what its signature asks for; if not, that is a fault.
    bool IsComplete();
    // Whether it is handed what it works on, if it needs that from another command; if not, that is a fault.
    bool CheckPlace(bool isHandedIt);

    // --- Running ---

    void SetContext(bool awaited) override;
    bool Execute(gsCommandParametr& context) override;

    // One log line with the command's place, however often it fails: conditions run in every frame. False, so
    // that a command can end with it.
    bool Fault(const char* format, ...) PRINTF_LIKE(2, 3);
    // The command's fault has been logged by somebody else.
    void SetFaultLogged() { m_faultLogged = true; }

protected:
    // The work of the command; its arguments have been executed.
    virtual bool Perform(gsCommandParametr& context);

    const gsBaseCommand& Argument(std::size_t index) const { return *m_arguments[index]; }
    const std::string& Text(std::size_t index) const { return Argument(index).GetString(); }
    int Int(std::size_t index) const { return Argument(index).AsInt(true); }
    bool Bool(std::size_t index) const { return Argument(index).AsBool(); }
    float Float(std::size_t index) const { return Argument(index).AsFloat(); }
    // Null when the script gives none.
    gsBaseCommand* GetResult() const { return m_result.get(); }

    // Lets the function wait for the animator, if the script asks for that.
    void Await(Animator* animator, const gsCommandParametr& context) const;

private:
    // Executes the arguments; false when the command isn't complete.
    bool Check(gsCommandParametr& context);
    void Trace(bool result) const;

    Signature m_signature;
    std::vector<std::unique_ptr<gsBaseCommand>> m_arguments;
    std::unique_ptr<gsBaseCommand> m_result;
    bool m_namespace = false;

    // "document:line: name"
    std::string m_label;
    bool m_traced = false;
    bool m_faultLogged = false;
};

// A command whose value is the number that it found last.
class gsNumberCommand : public gsScriptCommand
{
public:
    using gsScriptCommand::gsScriptCommand;

    int AsInt(bool) const override { return m_value; }
    bool AsBool() const override { return m_value > 0; }
    std::string Describe() const override { return std::to_string(m_value); }

protected:
    // Gives the value as a truth.
    bool Keep(int value)
    {
        m_value = value;
        return AsBool();
    }

private:
    int m_value = 0;
};

// A command whose value is the answer that it found last.
class gsTruthCommand : public gsNumberCommand
{
public:
    using gsNumberCommand::gsNumberCommand;

    bool IsBoolean() const override { return true; }
    std::string Describe() const override { return AsBool() ? "true" : "false"; }
};

// Defines the class gsCommand_NAME with its signature, and registers it. The body that follows is its
// Perform:
//
//     SCRIPT_COMMAND(gsNot, gsTruthCommand, .arguments = 1)
//     {
//         return Keep(!Bool(0));
//     }
#define SCRIPT_COMMAND(name, Base, ...)                                                                      \
    class gsCommand_##name final : public Base                                                               \
    {                                                                                                        \
    public:                                                                                                  \
        gsCommand_##name() : Base(Signature{__VA_ARGS__}) {}                                                 \
                                                                                                             \
    private:                                                                                                 \
        bool Perform(gsCommandParametr& context) override;                                                   \
    };                                                                                                       \
    const RegisterCommand<gsCommand_##name> name##Registration(#name);                                       \
    bool gsCommand_##name::Perform([[maybe_unused]] gsCommandParametr& context)
