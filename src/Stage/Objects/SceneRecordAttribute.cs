namespace Zidaz;

/// <summary>Marks a plain class or struct that scene files can set as the value of a component's field. Its public fields are set by name.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SceneRecordAttribute : Attribute;
