namespace DEZidaz;

using System.Collections;
using System.Globalization;
using DEZidaz.Certificate;
using DEZidaz.Content;
using DEZidaz.Cutscene;
using DEZidaz.EndOfContent;

/// <summary>Events along the path: films at certain points, the certificate of a completed land, and the end of all lessons.</summary>
public partial class Map
{
    /// <summary>Films in the order of the path. The first one opens the land and is only shown once.</summary>
    public List<CutsceneConfiguration> _CutsceneConfig;
    public CutsceneManager _CutsceneManager;

    /// <summary>Debug option that replays films which the child has seen.</summary>
    public bool _ReplayTriggeredCutscenes;

    /// <summary>Characters that are shown again after each film.</summary>
    public List<SceneObject> _NPCReference;

    private SceneObject? m_EndCutsceneObject;

    /// <summary>True from the trigger of a film to its end.</summary>
    private bool mIsFilmOn;

    /// <summary>Key of the index of the last map for which the end of all lessons was shown. The grade is appended.</summary>
    private string m_EndContentKeyName = "ContentEnd";
    private string m_EndContentMangerPath = "RS_DATA/pfendcontentmanager/pfendcontentmanager";

    /// <summary>True while the avatar stands still and neither a certificate nor the end of the school year is about to begin.</summary>
    public bool pIsQuiet =>
        pAvatarReachedDestination && (EndContentManager.pInstance == null || EndContentManager.pIsComplete);

    private static string GradeName => ProductSettingsZVQ.pGrade.ToString();

    /// <summary>Records that the child has seen a film of this land. The friends' room then offers it as well.</summary>
    public static void MarkCutscenePlayed(int index) =>
        UserState.AddTutorial($"Cutscene{mCurrentMap?.Name}{index}_{GradeName}");

    private static bool IsCutscenePlayed(int index)
    {
        var key = $"Cutscene{mCurrentMap?.Name}{index}";
        return UserState.TutorialComplete($"{key}_{GradeName}") || UserState.TutorialComplete(key);
    }

    /// <summary>
    /// True if a land is completed and the child hasn't seen its certificate. False without the pair data that records this, since the same
    /// certificate would come up again and again.
    /// </summary>
    private static bool IsCertificateDue(UserProductMap? land) =>
        land?.IsCompleted() == true
        && UserState.pPairData is { } record
        && UICertificate.IsNew(record, land.Name + GradeName);

    private void AddOpeningCutscene()
    {
        if (_CutsceneConfig.Count > 0 && !IsCutscenePlayed(0))
            AddCutscene(0);
    }

    /// <summary>
    /// Plays the opening film if it belongs to the start of the path. An avatar that is placed there passes no waypoint, so nothing else
    /// would trigger it.
    /// </summary>
    private void PlayOpeningCutscene()
    {
        if (_CutsceneConfig.Count > 0 && _CutsceneConfig[0]._WaypointIndex == 0 && !IsCutscenePlayed(0))
            TriggerCutscene(0);
    }

    private void AddLaterCutscenes()
    {
        for (var i = 1; i < _CutsceneConfig.Count; i++)
            AddCutscene(i);
    }

    private void AddCutscene(int index)
    {
        if (mAvatarSpline != null)
            mAvatarSpline
                .Waypoints.ElementAtOrDefault(_CutsceneConfig[index]._WaypointIndex)
                ?.Add(() => TriggerCutscene(index));
    }

    /// <summary>Plays a film that the avatar has passed without triggering it.</summary>
    private void PlayPassedCutscene()
    {
        if (mAvatarSpline == null || mAvatarSpline.IsReversed || _ActivatedDotIndex < 0)
            return;
        for (var i = 0; i < _CutsceneConfig.Count && _CutsceneConfig[i]._WaypointIndex <= mAvatarSpline.Waypoint; i++)
        {
            if (IsCutscenePlayed(i))
                continue;
            TriggerCutscene(i);
            return;
        }
    }

    private void TriggerCutscene(int index)
    {
        var isPlayed = IsCutscenePlayed(index);
        if (isPlayed && (index == 0 || !_ReplayTriggeredCutscenes))
            return;
        if (!isPlayed)
            MarkCutscenePlayed(index);
        mIsFilmOn = true;
        if (mScroller != null)
            mScroller.Enabled = false;
        if (m_IdleManager != null)
            m_IdleManager.StopIdles();
        PauseAvatar();
        SoundChannel.MutePool(Speech.Pool, true);
        _UIGamesPerDot.pVisible = false;
        StartRoutine(PlayCutscene(_CutsceneConfig[index]));
    }

    private IEnumerator PlayCutscene(CutsceneConfiguration cutscene)
    {
        do yield return Wait.EndOfFrame;
        while (!mIsLevelReady);
        if (cutscene._CutsceneObject != null)
            _CutsceneManager.Play(cutscene._CutsceneObject, OnCutsceneEnded);
        else if (cutscene._CutsceneURL.Length > 0)
            _CutsceneManager.Play(cutscene._CutsceneURL, OnCutsceneEnded);
        else
            OnCutsceneEnded();
    }

    private void OnCutsceneEnded()
    {
        mIsFilmOn = false;
        foreach (var character in _NPCReference)
            if (character != null)
                character.Active = true;
        if (mScroller != null)
            mScroller.Enabled = true;
        if (!pAvatarReachedDestination)
            ResumeAvatarOnSpline(false);
        SoundChannel.MutePool(Speech.Pool, false);
        if (m_IdleManager == null || IsMapCompleted)
            return;
        m_IdleManager.StartIdles();
        PlayDueIdlePrompt();
    }

    /// <summary>
    /// Called when all lessons are completed: shows the certificate of the last land or, after that, the end of the school year. Each
    /// appears once.
    /// </summary>
    private void CelebrateProduct()
    {
        if (IsCertificateDue(mCurrentMap))
            ShowCertificate();
        else if (
            mCurrentMap == Lands[^1]
            && UserState.pPairData?.GetIntValue(m_EndContentKeyName, None) < mCurrentMapIndexInMapList
        )
            ShowEndContent();
    }

    private void ShowCertificate() =>
        UICertificate.Show(LoginManager.GetUserName() ?? "", mCurrentMap!.Name ?? "", null, GoToLessons);

    /// <summary>Called after a certificate. If that was an overdue one, the child may be several lands further.</summary>
    private void GoToLessons()
    {
        var land = GetNextUnlockedMap(Lands);
        if (land == mCurrentMap || land == Lands.ElementAtOrDefault(mCurrentMapIndexInMapList + 1))
            GoToNextMap();
        else
            GoOnIn(land);
    }

    private void CheckForNextMap()
    {
        if (IsCertificateDue(mCurrentMap))
        {
            PauseAvatar();
            ShowCertificate();
        }
        else if (mCurrentMap == Lands.LastOrDefault())
        {
            pAvatarReachedDestination = true;
            if (mAvatarSpline != null)
                mAvatarSpline.GoToWaypoint(mPath.Count - 1);
            PauseAvatar();
            if (UserProductMap.pIsYearDone)
                ShowEndContent();
        }
        else
        {
            ShowMap(mCurrentMapIndexInMapList + 1);
        }
    }

    private void ShowEndContent()
    {
        if (m_EndCutsceneObject != null)
            _CutsceneManager.Play(m_EndCutsceneObject, RunEndContent);
        else
            RunEndContent();
    }

    private void RunEndContent()
    {
        if (EndContentManager.pInstance is { } manager && manager != null)
            RunEndContent(manager);
        else
            ObjectTemplateLoader.Load(
                m_EndContentMangerPath,
                (loaded, _) => RunEndContent(loaded == null ? null : loaded.Get<EndContentManager>()),
                showExclusiveLoadingGear: true
            );
    }

    private void RunEndContent(EndContentManager? manager)
    {
        if (manager == null)
        {
            ZVDebug.LogError("Map EndCOntentManager Loading failed " + m_EndContentMangerPath);
            return;
        }
        // Not earlier: a child that leaves during the film sees it again on its next visit, since it is shown nowhere else.
        manager.pOnComplete = () =>
            UserState.pPairData?.SetValueAndSave(
                m_EndContentKeyName,
                mCurrentMapIndexInMapList.ToString(CultureInfo.InvariantCulture)
            );
        manager.ExecuteStep(ProductSettingsZVQ.pGrade);
    }

    /// <summary>Film with the waypoint at which it starts.</summary>
    [SceneRecord]
    public class CutsceneConfiguration
    {
        public int _WaypointIndex;
        public SceneObject? _CutsceneObject;

        /// <summary>Path of the film, used if no object is set.</summary>
        public string _CutsceneURL = "";
    }
}
