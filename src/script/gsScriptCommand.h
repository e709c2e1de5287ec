#pragma once

#include "script/gsBaseCommand.h"
#include "script/gsCommandParametr.h"
#include "script/gsScriptManager.h"

#include <memory>
#include <string>
#include <vector>

class Animator;

// A named command with its arguments and its result command, which is the command in its <gsResult>. Execute
// runs the arguments first, and then Perform, which derived classes override. An object of the base class is
// a "namespace", which only runs its result command.
class gsScriptCommand : public gsBaseCommand
{
public:
    // What a script must give to the command.
    struct Signature {
        std::size_t arguments = 0;
        bool needsResult = false;
        // The names of the commands that can find the object on which this command works, for the log. Null
        // if this command doesn't need an object.
        const char* resultOf = nullptr;
    };
    gsScriptCommand() : m_signature{.needsResult = true} {}
    explicit gsScriptCommand(Signature signature) : m_signature(signature) {}

    // --- Building ---

    void Load(IElementLoad& element) override;
    // If true, each execution is logged with its arguments and its result.
    void SetTraced(bool traced) { m_traced = traced; }
    void AddArgument(std::unique_ptr<gsBaseCommand> argument);
    void SetResult(std::unique_ptr<gsBaseCommand> result) { m_result = std::move(result); }
    // True if the command has the arguments and the <gsResult> that its signature requires. Otherwise, logs a
    // fault and returns false.
    bool IsComplete();
    // If the command needs an object from another command, and `hasObject` is false, logs a fault and returns
    // false.
    bool CheckHasObject(bool hasObject);

    // --- Running ---

    void SetContext(bool awaited) override;
    bool Execute(gsCommandParametr& context) override;

    // Logs a fault together with the command's place in its document. Only the first fault is logged, because
    // a condition may run in every frame. Always returns false, so that a command can end with `return
    // Fault(...)`.
    bool Fault(const char* format, ...) PRINTF_LIKE(2, 3);
    // Stops this command from logging faults. Call this if an argument or the <gsResult> of this command was
    // rejected, because that fault has already been logged.
    void SetFaultLogged() { m_faultLogged = true; }

protected:
    // Does the command's work. Its arguments have already been executed.
    virtual bool Perform(gsCommandParametr& context);

    const gsBaseCommand& Argument(std::size_t index) const { return *m_arguments[index]; }
    const std::string& Text(std::size_t index) const { return Argument(index).GetString(); }
    int Int(std::size_t index) const { return Argument(index).AsInt(true); }
    bool Bool(std::size_t index) const { return Argument(index).AsBool(); }
    float Float(std::size_t index) const { return Argument(index).AsFloat(); }
    // Returns the command in the <gsResult>. Null if there is none.
    gsBaseCommand* GetResult() const { return m_result.get(); }

    // Makes the script function wait for the animator, if the script contains a wait for this command.
    void Await(Animator* animator, const gsCommandParametr& context) const;

private:
    // Executes the arguments, and then returns IsComplete().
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

// A command whose value is a number, stored by its last execution.
class gsNumberCommand : public gsScriptCommand
{
public:
    using gsScriptCommand::gsScriptCommand;

    int AsInt(bool) const override { return m_value; }
    bool AsBool() const override { return m_value > 0; }
    std::string Describe() const override { return std::to_string(m_value); }

protected:
    // Stores the value, and returns it as a boolean.
    bool StoreValue(int value)
    {
        m_value = value;
        return AsBool();
    }

private:
    int m_value = 0;
};

// A command whose value is a boolean, stored by its last execution.
class gsBooleanCommand : public gsNumberCommand
{
public:
    using gsNumberCommand::gsNumberCommand;

    bool IsBoolean() const override { return true; }
    std::string Describe() const override { return AsBool() ? "true" : "false"; }
};

// Defines the class gsCommand_NAME with its signature, and registers it. The body that follows the macro is
// the command's Perform:
//
//     SCRIPT_COMMAND(gsNot, gsBooleanCommand, .arguments = 1)
//     {
//         return StoreValue(!Bool(0));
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
