namespace Zidaz;

using System.Xml.Linq;

/// <summary>Definition of an animation state machine, loaded from XML and shared by all animators.</summary>
public sealed class StateMachine : Asset
{
    internal MachineLayer[] Layers { get; init; } = [];

    public IReadOnlyList<AnimatorParameter> Parameters { get; init; } = [];

    /// <summary>
    /// Parses a state machine: <c>&lt;machine&gt;&lt;parameter name="Speed" kind="float"/&gt;&lt;layer&gt;&lt;state
    /// name="Idle" clip="Idle" loops="true"&gt; &lt;to state="Walk" when="Speed &gt; 0.1"
    /// fade="0.2"/&gt;&lt;/state&gt;…&lt;from-any to="Sit" when="IsTired"/&gt;&lt;/layer&gt;&lt;/machine&gt;</c>
    /// </summary>
    /// <param name="readBehaviour">Creates a state behavior from an element that has the name of its class.</param>
    public static StateMachine Read(string name, XElement xml, Func<XElement, StateBehaviour>? readBehaviour = null) =>
        new StateMachineReader(readBehaviour).Read(name, xml);
}
