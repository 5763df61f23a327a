namespace Zidaz;

using System.Reflection;

/// <summary>
/// Sends messages by name: synchronously calls the method of that name on every component of an active object, by
/// reflection. Private and inherited methods count. Overloads are chosen by the type of the argument, and a method
/// without parameters also receives messages with an argument.
/// </summary>
internal static class Messages
{
    private sealed record Receiver(MethodInvoker Invoker, Type? Parameter, Type Result);

    private static readonly Dictionary<(Type, string), Receiver[]> Table = [];

    public static void Send(SceneObject to, string message, bool required)
    {
        if (to.IsActive && message.Length > 0)
        {
            var heard = false;
            foreach (var component in to.Components)
                heard |= Call(component, message);
            if (heard)
                return;
        }
        if (required)
            Log.Error($"No component of {to.Name} handles the message {message}.");
    }

    public static void Send(SceneObject to, string message, object? argument, bool required)
    {
        if (to.IsActive && message.Length > 0)
        {
            var heard = false;
            foreach (var component in to.Components)
                heard |= Call(component, message, argument);
            if (heard)
                return;
        }
        if (required)
            Log.Error($"No component of {to.Name} handles the message {message}.");
    }

    /// <summary>Sends a message to an object and all its active descendants.</summary>
    public static void SendBelow(SceneObject to, string message, object? argument)
    {
        if (!to.IsActive)
            return;
        Send(to, message, argument, required: false);
        foreach (var child in to.Children)
            SendBelow(child, message, argument);
    }

    /// <summary>Calls a method without arguments. Returns false if the component has none of that name.</summary>
    public static bool Call(Component component, string operation)
    {
        if (component.IsDestroyed)
            return false;
        foreach (var receiver in ReceiversOf(component.GetType(), operation))
        {
            if (receiver.Parameter != null)
                continue;
            try
            {
                receiver.Invoker.Invoke(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
            return true;
        }
        return false;
    }

    /// <summary>Calls the overload that fits the argument best. Returns false if there is none.</summary>
    public static bool Call(Component component, string operation, object? argument)
    {
        if (component.IsDestroyed)
            return false;
        var receiver = Choose(ReceiversOf(component.GetType(), operation), argument);
        if (receiver == null)
            return false;
        try
        {
            if (receiver.Parameter == null)
                receiver.Invoker.Invoke(component);
            else
                receiver.Invoker.Invoke(component, Fit(argument, receiver.Parameter));
        }
        catch (Exception e)
        {
            Log.Exception(e, component);
        }
        return true;
    }

    /// <summary>Calls a method only if its parameter has exactly the type of the argument. Returns false if there is none.</summary>
    public static bool CallExactly(Component component, string operation, object argument)
    {
        var receiver = Array.Find(ReceiversOf(component.GetType(), operation), r => r.Parameter == argument.GetType());
        if (receiver == null || component.IsDestroyed)
            return false;
        try
        {
            receiver.Invoker.Invoke(component, argument);
        }
        catch (Exception e)
        {
            Log.Exception(e, component);
        }
        return true;
    }

    /// <summary>Calls a method that takes no arguments and returns a bool. Returns null if there is none.</summary>
    public static bool? Ask(Component component, string operation)
    {
        if (component.IsDestroyed)
            return null;
        foreach (var receiver in ReceiversOf(component.GetType(), operation))
        {
            if (receiver.Parameter != null || receiver.Result != typeof(bool))
                continue;
            try
            {
                return (bool)receiver.Invoker.Invoke(component)!;
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
                return null;
            }
        }
        return null;
    }

    private static Receiver? Choose(Receiver[] receivers, object? argument)
    {
        Receiver? best = null;
        foreach (var receiver in receivers)
        {
            if (receiver.Parameter == null)
                best ??= receiver;
            else if (argument != null && receiver.Parameter == argument.GetType())
                return receiver;
            else if (
                Fits(receiver.Parameter, argument)
                && (best?.Parameter == null || best.Parameter.IsAssignableFrom(receiver.Parameter))
            )
                best = receiver;
        }
        return best;
    }

    private static bool Fits(Type parameter, object? argument) =>
        argument == null
            ? !parameter.IsValueType
            : parameter.IsInstanceOfType(argument) || parameter == typeof(float) && argument is int;

    private static object? Fit(object? argument, Type parameter) =>
        parameter == typeof(float) && argument is int whole ? (float)whole : argument;

    private static Receiver[] ReceiversOf(Type kind, string name)
    {
        if (Table.TryGetValue((kind, name), out var known))
            return known;
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var found = new List<Receiver>();
        for (var t = kind; t != null && t != typeof(StageObject); t = t.BaseType)
        {
            foreach (var member in t.GetMember(name, MemberTypes.Method, Own))
            {
                var method = (MethodInfo)member;
                var parameters = method.GetParameters();
                if (parameters.Length > 1 || method.IsGenericMethodDefinition)
                    continue;
                var parameter = parameters.Length == 0 ? null : parameters[0].ParameterType;
                // An override, or a method of a derived class with the same signature, hides those of the base classes.
                if (!found.Exists(r => r.Parameter == parameter))
                    found.Add(new Receiver(MethodInvoker.Create(method), parameter, method.ReturnType));
            }
        }
        return Table[(kind, name)] = [.. found];
    }
}
