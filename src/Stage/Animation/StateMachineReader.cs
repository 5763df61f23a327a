/*
 * Builds a StateMachine from XML in one pass: declared parameters first, then the layers with
 * their groups, states and transitions, then a check of each layer's transition targets. States
 * and groups can also be entered by name, which takes two steps that belong together: ReadLayer
 * adds a transition conditioned on the name, and AddTriggers adds the parameter that this
 * condition tests. Missing required attributes, groups without states and unknown targets throw a
 * FormatException, so no partial machine is returned.
 */
namespace Zidaz;

using System.Globalization;
using System.Xml.Linq;

/// <summary>Parser for state machines in XML.</summary>
/// <param name="readBehaviour">Creates a state behavior from an element that has the name of its class.</param>
internal sealed class StateMachineReader(Func<XElement, StateBehaviour>? readBehaviour)
{
    /// <summary>Default duration of a cross-fade in seconds.</summary>
    public const float DefaultFade = .15f;

    /// <summary>
    /// Each Read assigns a new list instead of clearing this one, because the finished machine
    /// keeps the list as its Parameters.
    /// </summary>
    private List<AnimatorParameter> mParameters = [];

    public StateMachine Read(string name, XElement xml)
    {
        // Has to precede the layers, because IsTrigger looks up the declared kinds while a layer
        // is being read.
        mParameters =
        [
            .. xml.Elements("parameter")
                .Select(parameter => new AnimatorParameter(
                    Text(parameter, "name"),
                    Enum.Parse<AnimatorParameterKind>(Text(parameter, "kind", "trigger"), ignoreCase: true),
                    ReadValue(Text(parameter, "value", "0"))
                )),
        ];
        var layers = xml.Elements("layer").Select(ReadLayer).ToArray();
        foreach (var layer in layers)
        {
            Check(layer);
            // If two layers both have a state "Sit", the second finds the trigger already present,
            // and the transitions of both test that one parameter.
            AddTriggers(layer.States.Select(state => state.Name).Concat(layer.Groups.Select(group => group.Name)));
        }
        return new StateMachine
        {
            Name = name,
            Layers = layers,
            Parameters = mParameters,
        };
    }

    /// <summary>Adds a trigger for each state and group, unless there is another parameter of the same name.</summary>
    private void AddTriggers(IEnumerable<string> names)
    {
        foreach (var name in names)
            if (!mParameters.Exists(parameter => parameter.Name == name))
                mParameters.Add(new AnimatorParameter(name, AnimatorParameterKind.Trigger, 0));
    }

    private MachineLayer ReadLayer(XElement layer)
    {
        // The layer is read as a group too, so it can have its own behaviors and entries. Its
        // behaviors are created here once, and its states receive these same instances.
        var whole = ReadGroup(layer, Text(layer, "name", "Base"));
        var groups = layer
            .Elements("group")
            .Select(group => (Group: ReadGroup(group, Text(group, "name")), Element: group))
            .ToArray();
        // Descendants also finds the states inside groups, so those can be entered by name as
        // well. In the array below, these transitions follow the explicit from-any ones.
        var named = layer.Descendants("state").Concat(layer.Elements("group")).Where(IsTrigger).Select(LeadByName);
        return new MachineLayer(
            whole.Name,
            Number(layer, "weight", 1),
            [
                .. ReadStates(layer, whole.Behaviours),
                .. groups.SelectMany(group =>
                    ReadStates(group.Element, [.. whole.Behaviours, .. group.Group.Behaviours])
                ),
            ],
            [.. layer.Elements("from-any").Select(way => ReadTransition(way, "to")), .. named],
            whole,
            [.. groups.Select(group => group.Group)]
        );
    }

    /// <summary>
    /// Searches descendants for the first state, so a layer whose states are all inside groups
    /// still has one.
    /// </summary>
    private StateGroup ReadGroup(XElement group, string called) =>
        new(
            called,
            ReadBehaviours(group),
            [.. group.Elements("enter").Select(way => ReadTransition(way, "state"))],
            Text(
                group.Descendants("state").FirstOrDefault() ?? throw new FormatException($"{called} has no state"),
                "name"
            )
        );

    /// <param name="shared">Behaviors of the enclosing layer and group, which apply to all its states.</param>
    private IEnumerable<MachineState> ReadStates(XElement group, StateBehaviour[] shared) =>
        group.Elements("state").Select(state => ReadState(state, [.. shared, .. ReadBehaviours(state)]));

    /// <summary>
    /// A capital initial marks a behavior; the format's own elements, such as "state" and "to", are
    /// lowercase. Without a reader function, behaviors are skipped silently.
    /// </summary>
    private StateBehaviour[] ReadBehaviours(XElement element) =>
        readBehaviour == null
            ? []
            : [.. element.Elements().Where(part => char.IsUpper(part.Name.LocalName[0])).Select(readBehaviour)];

    /// <summary>
    /// True if the name is undeclared or declared as a trigger. A state "Speed" beside a float
    /// parameter "Speed" gets no transition by name, since any nonzero speed would satisfy its
    /// condition.
    /// </summary>
    private bool IsTrigger(XElement state) =>
        mParameters.TrueForAll(parameter =>
            parameter.Name != Text(state, "name") || parameter.Kind == AnimatorParameterKind.Trigger
        );

    /// <summary>
    /// The clip defaults to the state's name. Only the exact text "true" makes the state loop.
    /// </summary>
    private static MachineState ReadState(XElement state, StateBehaviour[] behaviours) =>
        new(
            Text(state, "name"),
            Text(state, "clip", Text(state, "name")),
            Text(state, "tag", ""),
            Text(state, "loops", "false") == "true",
            Number(state, "speed", 1),
            [.. state.Elements("to").Select(way => ReadTransition(way, "state"))],
            behaviours
        );

    /// <summary>
    /// The target's attribute differs by element: "to" in from-any, "state" in to and enter. For
    /// example, when="Speed &gt; 0.1 and !IsWet" gives two conditions, and a missing "when" gives
    /// none.
    /// </summary>
    private static StateTransition ReadTransition(XElement way, string target) =>
        new(
            Text(way, target),
            [
                .. Text(way, "when", "")
                    .Split(" and ", StringSplitOptions.RemoveEmptyEntries)
                    .Select(StateCondition.Parse),
            ],
            Text(way, "at", "") == "end",
            Number(way, "fade", DefaultFade)
        );

    /// <summary>Transition by a trigger that has the name of the target state, from any other state.</summary>
    private static StateTransition LeadByName(XElement state) =>
        new(Text(state, "name"), [new StateCondition(Text(state, "name"), '!', 0)], false, DefaultFade);

    /// <summary>
    /// Names are resolved within one layer, so a transition can't lead to a state of another layer.
    /// Entries of the layer and its groups are checked as well.
    /// </summary>
    private static void Check(MachineLayer layer)
    {
        var entries = layer.Groups.Append(layer.Whole).SelectMany(group => group.Entries);
        foreach (var way in layer.States.SelectMany(state => state.Transitions).Concat(layer.FromAny).Concat(entries))
            if (
                !Array.Exists(layer.States, state => state.Name == way.To)
                && !Array.Exists(layer.Groups, group => group.Name == way.To)
            )
                throw new FormatException($"there is no state {way.To} in the layer {layer.Name}");
    }

    /// <summary>
    /// The fallback applies only if the attribute is absent; without a fallback, the attribute is
    /// required.
    /// </summary>
    private static string Text(XElement element, string attribute, string? otherwise = null) =>
        (string?)element.Attribute(attribute)
        ?? otherwise
        ?? throw new FormatException($"<{element.Name}> lacks {attribute}");

    private static float Number(XElement element, string attribute, float otherwise) =>
        element.Attribute(attribute) is { } value ? float.Parse(value.Value, CultureInfo.InvariantCulture) : otherwise;

    /// <summary>
    /// Flags become 1 or 0 because parameters of all kinds start from a float.
    /// </summary>
    private static float ReadValue(string text) =>
        text switch
        {
            "true" => 1,
            "false" => 0,
            _ => float.Parse(text, CultureInfo.InvariantCulture),
        };
}
