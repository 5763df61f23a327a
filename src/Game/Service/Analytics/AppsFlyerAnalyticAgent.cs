namespace DEZidaz;

using System.Globalization;

/// <summary>Analytics agent for user acquisition: records the milestones of a family's first days.</summary>
public class AppsFlyerAnalyticAgent : Component, IAnalyticAgent
{
    internal const string AgentName = "AppsFlyer";

    public void LogApplicationEvent(
        EngineApplicationEvent inEventID,
        string name,
        Dictionary<string, object>? inParameter
    ) { }

    public void LogEvent(AnalyticEvent inEventId, string inEventName, string inMessage) { }

    public void LogEvent(string inEventName, Dictionary<string, object>? inParameter)
    {
        try
        {
            LogEvent(
                inEventName,
                (inParameter ?? []).ToDictionary(
                    entry => entry.Key,
                    entry => Convert.ToString(entry.Value, CultureInfo.InvariantCulture)!
                )
            );
        }
        catch (Exception e)
        {
            ZVDebug.LogError("There was an exception with AppsFlyer event: " + e.Message);
        }
    }

    public void LogEvent(string inEventName, Dictionary<string, string> inParameter) =>
        EventJournal.Write(
            AgentName,
            inEventName,
            inParameter.ToDictionary(entry => entry.Key, entry => (object)entry.Value)
        );

    public void StartSession() { }

    public void EndSession() { }

    public void OnUserInfoChanged() { }

    public string GetAgentName() => AgentName;

    protected override void Start() => AnalyticAgent.RegisterAgent(this);

    protected override void OnDestroy() => AnalyticAgent.UnregisterAgent(this);
}
