/*
 * Holds a named command's arguments and result command, checks them against its signature, and
 * executes them. The loader fills the command and can report faults early through IsComplete and
 * CheckHasObject. At run time, Execute lets Check run the arguments and test completeness again,
 * and calls Perform only if that succeeds. All faults share one flag, so a command logs at most
 * one.
 */
#include "script/gsScriptCommand.h"

#include "loading/IElementLoad.h"
#include "script/gsCommandFunction.h"

#include <cstdarg>
#include <cstdio>
#include <utility>

// --- Building ---

void gsScriptCommand::Load(IElementLoad& element)
{
    m_namespace = Attribute("namespace", element).AsBool();
    m_label = element.GetPlace() + ": " + (m_namespace ? "namespace" : Attribute("type", element).GetText());
}

void gsScriptCommand::AddArgument(std::unique_ptr<gsBaseCommand> argument)
{
    if (argument)
        m_arguments.push_back(std::move(argument));
}

bool gsScriptCommand::IsComplete()
{
    if (m_arguments.size() != m_signature.arguments)
        return Fault("takes %zu arguments, not %zu: it does nothing and returns false", m_signature.arguments,
                     m_arguments.size());
    if (m_signature.needsResult && !m_result)
        return Fault("needs a <gsResult> with a command: it does nothing and returns false");
    return true;
}

bool gsScriptCommand::CheckHasObject(bool hasObject)
{
    return hasObject || !m_signature.resultOf ||
           Fault("must be directly in the <gsResult> of %s: it does nothing and returns false",
                 m_signature.resultOf);
}

// --- Running ---

void gsScriptCommand::SetContext(bool awaited)
{
    gsBaseCommand::SetContext(awaited);
    // Nested commands get the flag too, because the effect to wait for may be started by the
    // command in the <gsResult>.
    for (const auto& argument : m_arguments)
        argument->SetContext(awaited);
    if (m_result)
        m_result->SetContext(awaited);
}

bool gsScriptCommand::Execute(gsCommandParametr& context)
{
    // Perform can read its arguments by index without a test, because Check has confirmed their
    // number.
    const bool result = Check(context) && Perform(context);
    if (m_traced)
        Trace(result);
    return result;
}

bool gsScriptCommand::Check(gsCommandParametr& context)
{
    // Hide the script function and the current object from the arguments while they run. An argument must not
    // suspend the function, and must not use or replace the object that an earlier command has found.
    gsCommandFunction* const function = context.GetFunction();
    // This is a ref, not a raw pointer, because an argument may destroy the object. Get then
    // returns null.
    const ref<ref_object> object(context.GetObject());
    context.SetFunction(nullptr);
    for (const auto& argument : m_arguments) {
        // Clear the object before each argument, because the previous argument may have set one.
        context.SetObject(nullptr);
        argument->Execute(context);
    }
    context.SetFunction(function);
    context.SetObject(object.Get());
    return IsComplete();
}

bool gsScriptCommand::Perform(gsCommandParametr& context)
{
    // Check has ensured that m_result exists, because the default constructor's signature requires
    // it.
    return m_namespace && m_result->Execute(context);
}

void gsScriptCommand::Await(Animator* animator, const gsCommandParametr& context) const
{
    // The function is null inside an argument and in blocks that can't wait, so no wait is added
    // there.
    if (IsAwaited() && context.GetFunction())
        context.GetFunction()->WaitFor(animator);
}

// --- The log ---

bool gsScriptCommand::Fault(const char* format, ...)
{
    if (std::exchange(m_faultLogged, true))
        return false;
    char text[256];
    va_list values;
    va_start(values, format);
    // Text beyond 255 characters is cut off.
    std::vsnprintf(text, sizeof text, format, values);
    va_end(values);
    Log("%s %s", m_label.c_str(), text);
    return false;
}

void gsScriptCommand::Trace(bool result) const
{
    std::string values;
    // Describe reads the values stored by the execution that has just ended. Two number commands
    // with the values 3 and 4 are logged as (3, 4).
    for (const auto& argument : m_arguments)
        values.append(values.empty() ? "" : ", ").append(argument->Describe());
    Log("Script %s(%s) = %s", m_label.c_str(), values.c_str(), result ? "true" : "false");
}
