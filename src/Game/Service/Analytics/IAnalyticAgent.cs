namespace DEZidaz;

/// <summary>Passes what happens in the game on to whoever counts it.</summary>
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
