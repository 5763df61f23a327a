namespace DEZidaz;

/// <summary>Analytics agent for screens and named events. At startup, it also reports where the previous run ended.</summary>
public class EngineAnalyticsAgent : Component, IAnalyticAgent
{
    private const string AgentName = "Engine";

    public void LogApplicationEvent(
        EngineApplicationEvent inEventID,
        string name,
        Dictionary<string, object>? inParameter
    )
    {
        var isStandard =
            inEventID
            is EngineApplicationEvent.SCREEN_VISIT
                or EngineApplicationEvent.CUTSCENE_START
                or EngineApplicationEvent.CUTSCENE_SKIP;
        EventJournal.Write(
            AgentName,
            inEventID.ToString().ToLowerInvariant() + (isStandard ? " " + name : ""),
            inParameter
        );
    }

    public void LogEvent(AnalyticEvent inEventId, string inEventName, string inMessage) { }

    public void LogEvent(string inEventName, Dictionary<string, object>? inParameter)
    {
        if (inParameter is { Count: > 0 })
            EventJournal.Write(AgentName, inEventName, inParameter);
    }

    public void StartSession() { }

    public void EndSession() { }

    public void OnUserInfoChanged() { }

    public string GetAgentName() => AgentName;

    protected override void OnCreate() => AnalyticAgent.RegisterAgent(this);

    protected override void Start()
    {
        var level = StoredSettings.GetText(AnalyticAgent.LastSceneKey);
        if (level.Length == 0)
            return;
        AnalyticAgent.LogEvent(AgentName, "GameQuitEvent", new Dictionary<string, object> { ["SceneName"] = level });
        StoredSettings.Set(AnalyticAgent.LastSceneKey, "");
    }

    protected override void OnDestroy() => AnalyticAgent.UnregisterAgent(this);
}
