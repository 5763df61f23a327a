namespace Zidaz;

/// <summary>Keeps a public member out of scene files and copies: it follows from others, or begins fresh with each object.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotInSceneAttribute : Attribute;
