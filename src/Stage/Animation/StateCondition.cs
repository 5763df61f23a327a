/*
 * Turns the text of a condition into a parameter name, an operator and a number, and tests
 * parameter values against them. Values are floats throughout, so a flag counts as set when it
 * isn't zero.
 */
namespace Zidaz;

/// <summary>Condition for a transition: "Speed &gt; 0.1", "IsWet", "!IsWet", or the name of a trigger.</summary>
internal sealed record StateCondition(string Parameter, char Comparison, float Value)
{
    public static StateCondition Parse(string text)
    {
        text = text.Trim();
        foreach (var comparison in "<>=")
        {
            var at = text.IndexOf(comparison);
            if (at > 0)
                return new StateCondition(
                    text[..at].Trim(),
                    comparison,
                    float.Parse(text[(at + 1)..], System.Globalization.CultureInfo.InvariantCulture)
                );
        }
        // The stored '!' means "not zero", the reverse of a leading '!' in the text: "!IsWet"
        // becomes IsWet = 0, while "IsWet" gets '!'.
        return text.StartsWith('!') ? new StateCondition(text[1..].Trim(), '=', 0) : new StateCondition(text, '!', 0);
    }

    public bool Holds(float value) =>
        Comparison switch
        {
            '<' => value < Value,
            '>' => value > Value,
            '=' => value == Value,
            _ => value != 0,
        };
}
