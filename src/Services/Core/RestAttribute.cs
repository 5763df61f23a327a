namespace Zidaz.Services;

/// <summary>
/// Marks a method as a REST endpoint, for a verb and a path below its service's: <c>[Rest("GET", "toys/{child}/{toy}")]</c>. Callers
/// authenticate with "Authorization: Bearer …". Segments in braces are read like form fields; "{child}" must be a child of the caller's
/// family, and the call is then about that child.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RestAttribute(string verb, string path) : Attribute
{
    public string Verb => verb;

    public string Path => path;
}
