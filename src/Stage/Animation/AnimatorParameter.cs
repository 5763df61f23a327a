namespace Zidaz;

/// <summary>Parameter of a state machine, which the conditions of transitions refer to.</summary>
public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind, float Default);
