namespace Zidaz;

/// <summary>Excludes a public member from scene files and copies, because it is derived from other values or starts fresh with each object.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotInSceneAttribute : Attribute;
