namespace Zidaz;

/// <summary>Marks a property that never returns a destroyed object, so that its value can be used with ?. and patterns.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class LivingAttribute : Attribute;
