namespace Zidaz;

public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind, float Default);
