namespace Zidaz.Services;

/// <summary>
/// Marks an operation that answers a verb and a path below its service's with JSON: <c>[Rest("GET", "toys/{child}/{toy}")]</c>. The
/// caller shows its token as "Authorization: Bearer …". Parts in braces are read like form fields, and "{child}" must be one of the
/// caller's family: it is the call's child.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RestAttribute(string verb, string path) : Attribute
{
    public string Verb => verb;

    public string Path => path;
}
