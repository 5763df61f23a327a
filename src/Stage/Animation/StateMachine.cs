namespace Zidaz;

/// <summary>States with clips, parameters and transitions, read from XML; shared by all who use it.</summary>
public sealed class StateMachine : Asset;
