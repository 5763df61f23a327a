namespace Zidaz;

/// <summary>What this gives is null or lives, never destroyed: its answer can be tested in any way, also with ?. and patterns.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class LivingAttribute : Attribute;
