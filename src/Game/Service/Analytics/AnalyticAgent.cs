/*
 * Passes sessions, user changes and events to the agents in a static list, in the order in which
 * they registered. The static methods need no instance; the component only adds the reactions to
 * pause, resume and quit, and mInstance serves to keep a single one. Leaving stores the current
 * level, logs the end and closes the sessions, while resuming opens them again before it logs.
 * Agents must not register or unregister from within a forwarded call, because changing a List
 * during its enumeration makes it throw.
 */
namespace DEZidaz;

/// <summary>Forwards analytics events to all registered agents. Reports where the child was when the game is paused or ends.</summary>
public class AnalyticAgent : ZVBehaviour
{
    /// <summary>
    /// Label in front of the level name in the session events, as in "CurrentLocation:" followed by
    /// the level.
    /// </summary>
    public const string CURRENT_LOCATION = "CurrentLocation";
    /// <summary>
    /// Key in StoredSettings under which Leave puts the level that was current on pause or quit.
    /// </summary>
    internal const string LastSceneKey = "LastScene";

    private static readonly List<IAnalyticAgent> mAgents = [];
    private static AnalyticAgent? mInstance;

    // Only contains the descriptions that can't be derived from the name of the event.
    private static readonly Dictionary<AnalyticEvent, string> mDescriptions = new()
    {
        [AnalyticEvent.PLAYSONG] = "PlaySong",
        [AnalyticEvent.PLAYMOVIE] = "PlayMovie",
        [AnalyticEvent.PLAYGAME] = "PlayGame",
        [AnalyticEvent.EGGCOLLECT] = "EggCollect",
        [AnalyticEvent.EGGHATCH] = "EggHatch",
        [AnalyticEvent.NPC_TRIGGERED] = "NPCTriggered",
        [AnalyticEvent.MISSION_OK] = "MissionOK",
        [AnalyticEvent.GS_PLAYED_TRAINING] = "GS_PlayedTraining",
        [AnalyticEvent.GS_PLAYED_REDPLANET] = "GS_PlayedRedPlanet",
        [AnalyticEvent.GS_PLAYED_HEADTOHEAD] = "GS_PlayedHeadToHead",
        [AnalyticEvent.GS_PLAYED_WITH_BUDDY] = "GS_PlayedWithBuddy",
        [AnalyticEvent.SOCIAL_SHOW_PROFILE] = "Social_ShowProfile",
        [AnalyticEvent.SOCIAL_SHOW_DASHBOARD] = "Social_ShowDashboard",
        [AnalyticEvent.SOCIAL_SHOW_MESSAGES] = "Social_ShowMessage",
        [AnalyticEvent.SOCIAL_CLICK] = "Social_Click",
        [AnalyticEvent.SOCIAL_OPEN_CHAT] = "Social_OpenChat",
        [AnalyticEvent.SOCIAL_VISIT_ROOM] = "Social_VisitRoom",
        [AnalyticEvent.FUE_STARTED] = "FUE_Started",
        [AnalyticEvent.STORE_ITEM_VIEWED] = "Store_ItemViewed",
        [AnalyticEvent.STORE_ITEM_PURCHASED] = "Store_ItemPurchased",
        [AnalyticEvent.APP_SESSION_ENDED] = "App_SessionEnded",
        [AnalyticEvent.APP_SESSION_TIME_IN_MINUTES] = "App_SessionTimeInMinutes",
        [AnalyticEvent.APP_LAUNCHED] = "App_Launched",
        [AnalyticEvent.APP_SESSION_RESUME] = "App_SessionResume",
        [AnalyticEvent.LOCATION_REGISTRATION] = "Location_Registration",
        [AnalyticEvent.LOCATION_PROFILES] = "Location_Profiles",
        [AnalyticEvent.LOCATION_HATCHERY] = "Location_Hatchery",
        [AnalyticEvent.LOCATION_FARMING] = "Location_Farming",
        [AnalyticEvent.LOCATION_FISHING] = "Location_Fishing",
        [AnalyticEvent.LOCATION_CLAN] = "Location_Clan",
        [AnalyticEvent.LOCATION_STORE] = "Location_Store",
        [AnalyticEvent.LOCATION_EELROAST] = "Location_EelRoast",
        [AnalyticEvent.LOCATION_FLIGHTSCHOOL] = "Location_FlightSchool",
        [AnalyticEvent.LOCATION_MAINPAGE] = "Location_MainPage",
    };

    /// <summary>
    /// Runs once, before the class is first used. The static list would otherwise carry agents over
    /// a reset of the stage; they are dropped here without a call to EndSession.
    /// </summary>
    static AnalyticAgent() =>
        Stage.Resetting += () =>
        {
            mAgents.Clear();
            mInstance = null;
        };

    /// <summary>
    /// Adding an agent twice has no effect, so it does not receive events in duplicate. No session
    /// is started here: the agent waits for the next StartSession.
    /// </summary>
    public static void RegisterAgent(IAnalyticAgent inAgent)
    {
        if (!mAgents.Contains(inAgent))
            mAgents.Add(inAgent);
    }

    public static void UnregisterAgent(IAnalyticAgent inAgent)
    {
        // Remove returns false for an agent that is not in the list, so a second call does not end
        // its session again.
        if (mAgents.Remove(inAgent))
            inAgent.EndSession();
    }

    public static void StartSession() => mAgents.ForEach(agent => agent.StartSession());

    public static void EndSession() => mAgents.ForEach(agent => agent.EndSession());

    public static void OnUserInfoChanged() => mAgents.ForEach(agent => agent.OnUserInfoChanged());

    public static void LogEvent(AnalyticEvent inEventId) => LogEvent(inEventId, "", "");

    public static void LogEvent(AnalyticEvent inEventId, string inMessage, string inValue)
    {
        // "CurrentLocation" and "Farm" become "CurrentLocation:Farm"; with an empty value the
        // message stays as it is, without a colon. The value must not be null, since its length is
        // read.
        var message = inValue.Length > 0 ? inMessage + ":" + inValue : inMessage;
        // The name comes from mDescriptions or is built from the parts between underscores.
        // PLAYSONG has an entry because building it would give "Playsong".
        mAgents.ForEach(agent => agent.LogEvent(inEventId, GetDescription(inEventId), message));
    }

    public static void LogEvent(string inEventName, Dictionary<string, object> inParameter) =>
        mAgents.ForEach(agent => agent.LogEvent(inEventName, inParameter));

    /// <summary>Sends an event to a single agent.</summary>
    public static void LogEvent(string agentName, string inEventName, Dictionary<string, object>? inParameter)
    {
        // The loop goes on after a match, so agents that share the name all get the event; an
        // unknown name sends nothing.
        foreach (var agent in mAgents)
            if (agent.GetAgentName() == agentName)
                agent.LogEvent(inEventName, inParameter);
    }

    public static void LogApplicationEvent(
        EngineApplicationEvent inEventID,
        string name,
        Dictionary<string, object>? inParameter
    ) => mAgents.ForEach(agent => agent.LogApplicationEvent(inEventID, name, inParameter));

    /// <summary>Returns the name under which an event is reported: "EnterScene" for ENTER_SCENE.</summary>
    public static string GetDescription(Enum value) =>
        value switch
        {
            AnalyticEvent id => mDescriptions.GetValueOrDefault(id)
                ?? string.Concat(id.ToString().Split('_').Select(word => word[0] + word[1..].ToLowerInvariant())),
            EngineApplicationEvent.SCREEN_VISIT
            or EngineApplicationEvent.CUTSCENE_START
            or EngineApplicationEvent.CUTSCENE_SKIP => value.ToString().ToLowerInvariant(),
            _ => value.ToString(),
        };

    protected override void OnCreate()
    {
        // An instance that gives way must neither replace mInstance nor be kept.
        if (Utilities.GivesWay(this, mInstance))
            return;
        mInstance = this;
        Owner.Keep();
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            Leave();
            return;
        }
        // The session opens first, so that the resume event falls into the new one.
        StartSession();
        LogEvent(AnalyticEvent.APP_SESSION_RESUME, CURRENT_LOCATION, ResourceManager.pCurrentLevel);
    }

    protected override void OnQuit() => Leave();

    /// <summary>
    /// Shared by pause and quit. The end event must go out before EndSession, or the agents would
    /// get it after their session was closed.
    /// </summary>
    private static void Leave()
    {
        StoredSettings.Set(LastSceneKey, ResourceManager.pCurrentLevel);
        LogEvent(AnalyticEvent.APP_SESSION_ENDED, CURRENT_LOCATION, ResourceManager.pCurrentLevel);
        EndSession();
    }
}
