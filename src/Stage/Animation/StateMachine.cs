namespace Zidaz;

using System.Xml.Linq;

/// <summary>States with clips, parameters and transitions, read from XML; shared by all who use it.</summary>
public sealed class StateMachine : Asset
{
    internal MachineLayer[] Layers { get; init; } = [];

    public IReadOnlyList<AnimatorParameter> Parameters { get; init; } = [];

    /// <summary>
    /// <c>&lt;machine&gt;&lt;parameter name="Speed" kind="float"/&gt;&lt;layer&gt;&lt;state name="Idle" clip="Idle" loops="true"&gt;
    /// &lt;to state="Walk" when="Speed &gt; 0.1" fade="0.2"/&gt;&lt;/state&gt;…&lt;from-any to="Sit" when="IsTired"/&gt;&lt;/layer&gt;&lt;/machine&gt;</c>
    /// </summary>
    /// <param name="readBehaviour">Makes a behaviour of an element that bears the name of its class.</param>
    public static StateMachine Read(string name, XElement xml, Func<XElement, StateBehaviour>? readBehaviour = null) =>
        new MachineReader(readBehaviour).Read(name, xml);
}
