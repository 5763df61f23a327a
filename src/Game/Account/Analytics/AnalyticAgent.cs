/*
 * Writes events to the debug log, as in "EXIT page:3", or only the name if the event comes with
 * parameters.
 */
namespace DEZidaz;

/// <summary>Passes events on to whoever keeps them.</summary>
public static class AnalyticAgent
{
    public static void LogEvent(AnalyticEvent inEvent, string inMessage, string inValue) =>
        ZVDebug.Log($"{inEvent} {inMessage}{(inValue.Length > 0 ? ":" + inValue : "")}");

    public static void LogEvent(string inEventName, Dictionary<string, string> inParameters) => ZVDebug.Log(inEventName);
}
