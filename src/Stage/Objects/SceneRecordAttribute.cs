namespace Zidaz;

/// <summary>A plain class or struct whose public fields a scene file can state, as the value of a component's field.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SceneRecordAttribute : Attribute;
