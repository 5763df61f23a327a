namespace Zidaz;

using System.Globalization;
using System.Xml.Linq;

/// <summary>States with clips, parameters and transitions, read from XML; shared by all who use it.</summary>
public sealed class StateMachine : Asset
{
    private const float UsualFade = .15f;

    internal MachineLayer[] Layers { get; private init; } = [];

    public IReadOnlyList<AnimatorParameter> Parameters { get; private init; } = [];

    /// <summary>
    /// <c>&lt;machine&gt;&lt;parameter name="Speed" kind="float"/&gt;&lt;layer&gt;&lt;state name="Idle" clip="Idle" loops="true"&gt;
    /// &lt;to state="Walk" when="Speed &gt; 0.1" fade="0.2"/&gt;&lt;/state&gt;…&lt;from-any to="Sit" when="IsTired"/&gt;&lt;/layer&gt;&lt;/machine&gt;</c>
    /// </summary>
    /// <param name="readBehaviour">Makes a behaviour of an element that bears the name of its class.</param>
    public static StateMachine Read(string name, XElement xml, Func<XElement, StateBehaviour>? readBehaviour = null)
    {
        var parameters = xml.Elements("parameter")
            .Select(parameter => new AnimatorParameter(
                Text(parameter, "name"),
                Enum.Parse<AnimatorParameterKind>(Text(parameter, "kind", "trigger"), ignoreCase: true),
                ReadValue(Text(parameter, "value", "0"))
            ))
            .ToList();
        var layers = xml.Elements("layer").Select(ReadLayer).ToArray();
        foreach (var layer in layers)
            Check(layer);
        // Every state and group has a trigger of its name, unless another parameter bears it.
        foreach (
            var trigger in layers.SelectMany(layer =>
                layer.States.Select(state => state.Name).Concat(layer.Groups.Select(group => group.Name))
            )
        )
            if (!parameters.Exists(parameter => parameter.Name == trigger))
                parameters.Add(new AnimatorParameter(trigger, AnimatorParameterKind.Trigger, 0));
        return new StateMachine
        {
            Name = name,
            Layers = layers,
            Parameters = parameters,
        };

        MachineLayer ReadLayer(XElement layer)
        {
            var whole = ReadGroup(layer, Text(layer, "name", "Base"));
            var groups = layer
                .Elements("group")
                .Select(group => (Group: ReadGroup(group, Text(group, "name")), Element: group))
                .ToArray();
            var states = layer
                .Elements("state")
                .Select(state => ReadState(state, [.. whole.Behaviours, .. Behaviours(state)]))
                .ToList();
            foreach (var (group, element) in groups)
                states.AddRange(
                    element
                        .Elements("state")
                        .Select(state =>
                            ReadState(state, [.. whole.Behaviours, .. group.Behaviours, .. Behaviours(state)])
                        )
                );
            var named = layer.Descendants("state").Concat(layer.Elements("group")).Where(IsTrigger).Select(LeadByName);
            return new MachineLayer(
                whole.Name,
                Number(layer, "weight", 1),
                [.. states],
                [.. layer.Elements("from-any").Select(way => ReadWay(way, "to")), .. named],
                whole,
                [.. groups.Select(group => group.Group)]
            );
        }

        StateGroup ReadGroup(XElement group, string called) =>
            new(
                called,
                Behaviours(group),
                [.. group.Elements("enter").Select(way => ReadWay(way, "state"))],
                Text(
                    group.Descendants("state").FirstOrDefault() ?? throw new FormatException($"{called} has no state"),
                    "name"
                )
            );

        StateBehaviour[] Behaviours(XElement element) =>
            readBehaviour == null
                ? []
                : [.. element.Elements().Where(part => char.IsUpper(part.Name.LocalName[0])).Select(readBehaviour)];

        bool IsTrigger(XElement state) =>
            parameters.TrueForAll(parameter =>
                parameter.Name != Text(state, "name") || parameter.Kind == AnimatorParameterKind.Trigger
            );
    }

    private static MachineState ReadState(XElement state, StateBehaviour[] behaviours) =>
        new(
            Text(state, "name"),
            Text(state, "clip", Text(state, "name")),
            Text(state, "tag", ""),
            Text(state, "loops", "false") == "true",
            Number(state, "speed", 1),
            [.. state.Elements("to").Select(way => ReadWay(way, "state"))],
            behaviours
        );

    private static StateTransition ReadWay(XElement way, string target) =>
        new(
            Text(way, target),
            [
                .. Text(way, "when", "")
                    .Split(" and ", StringSplitOptions.RemoveEmptyEntries)
                    .Select(StateCondition.Parse),
            ],
            Text(way, "at", "") == "end",
            Number(way, "fade", UsualFade)
        );

    /// <summary>A trigger named like a state leads there from any other.</summary>
    private static StateTransition LeadByName(XElement state) =>
        new(Text(state, "name"), [new StateCondition(Text(state, "name"), '!', 0)], false, UsualFade);

    private static void Check(MachineLayer layer)
    {
        var entries = layer.Groups.Append(layer.Whole).SelectMany(group => group.Entries);
        foreach (var way in layer.States.SelectMany(state => state.Ways).Concat(layer.FromAny).Concat(entries))
            if (
                !Array.Exists(layer.States, state => state.Name == way.To)
                && !Array.Exists(layer.Groups, group => group.Name == way.To)
            )
                throw new FormatException($"there is no state {way.To} in the layer {layer.Name}");
    }

    private static string Text(XElement element, string attribute, string? otherwise = null) =>
        (string?)element.Attribute(attribute)
        ?? otherwise
        ?? throw new FormatException($"<{element.Name}> lacks {attribute}");

    private static float Number(XElement element, string attribute, float otherwise) =>
        element.Attribute(attribute) is { } value ? float.Parse(value.Value, CultureInfo.InvariantCulture) : otherwise;

    private static float ReadValue(string text) =>
        text switch
        {
            "true" => 1,
            "false" => 0,
            _ => float.Parse(text, CultureInfo.InvariantCulture),
        };
}
