/*
 * Finds the public method or property setter that a BoundCall names and invokes it. OwnersOf lists
 * the objects to ask, MeaningsOf lists the ways in which a type can perform the operation, and Run
 * takes the first that suits the argument. ParametersOf and OperationsOf go through the same
 * owners to tell what could be bound, without calling anything.
 */
namespace Zidaz;

using System.Reflection;

/// <summary>Resolves and invokes the calls that scene files bind to events, by reflection. The methods found are cached.</summary>
internal static class BoundCalls
{
    private const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;

    /// <param name="Parameter">The type of the call's argument; null for a call without one.</param>
    private sealed record Meaning(MethodInfo Method, Type? Parameter);

    /// <summary>
    /// Keyed by the runtime type and the operation name. Empty results are kept as well, so a
    /// failed lookup is not repeated.
    /// </summary>
    private static readonly Dictionary<(Type, string), Meaning[]> Known = [];

    public static void Run(BoundCall call)
    {
        foreach (var owner in OwnersOf(call.Target!))
        {
            foreach (var meaning in MeaningsOf(owner.GetType(), call.Operation))
            {
                // A call with an argument needs a meaning whose parameter accepts it; a call
                // without one needs a meaning that takes none.
                if (
                    call.HasArgument
                        ? meaning.Parameter == null || !Fits(meaning.Parameter, call.Argument)
                        : meaning.Parameter != null
                )
                    continue;
                // Fills in the defaults of optional parameters. A required first parameter has no
                // usable default, but such a meaning is chosen only for calls with an argument,
                // which then takes that place.
                var arguments = Array.ConvertAll(meaning.Method.GetParameters(), parameter => parameter.DefaultValue);
                if (call.HasArgument)
                    arguments[0] = call.Argument;
                // Without this flag, an exception from the method would arrive wrapped in a
                // TargetInvocationException.
                meaning.Method.Invoke(owner, BindingFlags.DoNotWrapExceptions, null, arguments, null);
                return;
            }
        }
        throw new MissingMethodException(call.Target!.GetType().Name, call.Operation);
    }

    /// <summary>Returns the argument types that this operation accepts (null means no argument). Empty if the target has no such operation.</summary>
    public static IEnumerable<Type?> ParametersOf(StageObject target, string operation) =>
        OwnersOf(target)
            .SelectMany(owner => MeaningsOf(owner.GetType(), operation))
            .Select(meaning => meaning.Parameter);

    public static IEnumerable<string> OperationsOf(StageObject target) =>
        OwnersOf(target)
            .SelectMany(owner => owner.GetType().GetMembers(Public))
            .Where(member => member is MethodInfo { IsSpecialName: false } or PropertyInfo { CanWrite: true })
            .Select(member => member.Name)
            .Distinct();

    /// <summary>Order in which the operation is looked up: the object's components, its transform, the object itself.</summary>
    private static IEnumerable<StageObject> OwnersOf(StageObject target)
    {
        if (target is SceneObject o)
        {
            // The transform is skipped here because it follows after the other components.
            foreach (var component in o.Components)
                if (component is not Transform)
                    yield return component;
            yield return o.Transform;
        }
        yield return target;
    }

    private static Meaning[] MeaningsOf(Type kind, string name)
    {
        if (Known.TryGetValue((kind, name), out var known))
            return known;
        var found = new List<Meaning>();
        foreach (var member in kind.GetMember(name, MemberTypes.Method | MemberTypes.Property, Public))
        {
            // A property stands for its setter. Properties without a setter give null and fail the
            // check below, as do those whose setter is not public.
            var method = member as MethodInfo ?? (member as PropertyInfo)?.SetMethod;
            if (method is not { IsPublic: true, IsGenericMethodDefinition: false })
                continue;
            var parameters = method.GetParameters();
            // One method can have two meanings: with a single optional int it can be called with
            // an int or without an argument. If a second parameter is required, it has none.
            if (parameters.Length > 0 && parameters.Skip(1).All(parameter => parameter.IsOptional))
                found.Add(new Meaning(method, parameters[0].ParameterType));
            if (parameters.All(parameter => parameter.IsOptional))
                found.Add(new Meaning(method, null));
        }
        return Known[(kind, name)] = [.. found];
    }

    /// <summary>
    /// Null fits reference types only, so a nullable value type refuses it. Numbers are not
    /// converted: an int does not fit a float parameter.
    /// </summary>
    private static bool Fits(Type type, object? argument) =>
        argument == null ? !type.IsValueType : type.IsInstanceOfType(argument);
}
