namespace Zidaz;

using System.Reflection;

/// <summary>Finds what a scene's call means: a public operation or property of the target.</summary>
internal static class BoundCalls
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    public static void Run(BoundCall call)
    {
        if (call.Target is SceneObject o)
        {
            foreach (var component in o.Components)
                if (Try(component, call)) return;
        }
        if (!Try(call.Target!, call)) throw new MissingMethodException(call.Target!.GetType().Name, call.Operation);
    }

    private static bool Try(object target, BoundCall call)
    {
        var kind = target.GetType();
        foreach (var member in kind.GetMember(call.Operation, MemberTypes.Method, Public))
        {
            var method = (MethodInfo)member;
            var parameters = method.GetParameters();
            if (parameters.Length != (call.HasArgument ? 1 : 0)) continue;
            if (call.HasArgument && !Fits(parameters[0].ParameterType, call.Argument)) continue;
            method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, call.HasArgument ? [call.Argument] : null, null);
            return true;
        }
        if (!call.HasArgument || kind.GetProperty(call.Operation, Public) is not { CanWrite: true } property || !Fits(property.PropertyType, call.Argument)) return false;
        property.SetValue(target, call.Argument);
        return true;
    }

    private static bool Fits(Type type, object? argument) => argument == null ? !type.IsValueType : type.IsInstanceOfType(argument);
}
