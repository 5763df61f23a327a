namespace DEZidaz;

/// <summary>Analytics agent: receives events from the game, and records or forwards them.</summary>
public interface IAnalyticAgent
{
    void LogApplicationEvent(EngineApplicationEvent inEventID, string name, Dictionary<string, object>? inParameter);

    void LogEvent(AnalyticEvent inEventId, string inEventName, string inMessage);

    void LogEvent(string inEventName, Dictionary<string, object>? inParameter);

    void StartSession();

    void EndSession();

    void OnUserInfoChanged();

    string GetAgentName();
}
