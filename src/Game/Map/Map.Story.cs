namespace DEZidaz;

using System.Collections;
using System.Globalization;
using DEZidaz.Certificate;
using DEZidaz.Content;
using DEZidaz.Cutscene;
using DEZidaz.EndOfContent;

/// <summary>What happens along the way: films at points of the path, the certificate of a finished land, and the end of all lessons.</summary>
public partial class Map
{
    /// <summary>In the order of the path; the first one opens the land and is seen once.</summary>
    public List<CutsceneConfiguration> _CutsceneConfig;
    public CutsceneManager _CutsceneManager;

    /// <summary>Shows films again that the child has seen, for developers.</summary>
    public bool _ReplayTriggeredCutscenes;

    /// <summary>Shown again after each film.</summary>
    public List<SceneObject> _NPCReference;

    private SceneObject? m_EndCutsceneObject;

    /// <summary>From its trigger to its end.</summary>
    private bool mIsFilmOn;

    /// <summary>The grade is added to it.</summary>
    private string m_EndContentKeyName = "ContentEnd";
    private string m_EndContentMangerPath = "RS_DATA/pfendcontentmanager/pfendcontentmanager";

    /// <summary>The child stands still, and neither a certificate nor the end of the year is about to begin.</summary>
    public bool pIsQuiet =>
        pAvatarReachedDestination && (EndContentManager.pInstance == null || EndContentManager.pIsComplete);

    private static string GradeName => ProductSettingsZVQ.pGrade.ToString();

    /// <summary>Remembers that the child has seen a film of this land; the friends' room shows it from then on.</summary>
    public static void MarkCutscenePlayed(int index) =>
        UserState.AddTutorial($"Cutscene{mCurrentMap?.Name}{index}_{GradeName}");

    private static bool IsCutscenePlayed(int index)
    {
        var key = $"Cutscene{mCurrentMap?.Name}{index}";
        return UserState.TutorialComplete($"{key}_{GradeName}") || UserState.TutorialComplete(key);
    }

    /// <summary>Without the record of what the child has seen, it would get the same one again and again.</summary>
    private static bool IsCertificateDue(UserProductMap? land) =>
        land?.IsCompleted() == true
        && UserState.pPairData is { } record
        && UICertificate.IsNew(record, land.Name + GradeName);

    private void AddOpeningCutscene()
    {
        if (_CutsceneConfig.Count > 0 && !IsCutscenePlayed(0))
            AddCutscene(0);
    }

    /// <summary>An avatar that is put to the beginning of the path passes no point, so a film that belongs there begins at once.</summary>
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

    /// <summary>Plays a film that the child has passed without seeing it.</summary>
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

    /// <summary>Everything is learned: the last land's certificate, then the end, each once.</summary>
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

    /// <summary>The certificate may be one that the child had missed, lands before that in which it learns.</summary>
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
        UserState.pPairData?.SetValueAndSave(
            m_EndContentKeyName,
            mCurrentMapIndexInMapList.ToString(CultureInfo.InvariantCulture)
        );
        manager.ExecuteStep(ProductSettingsZVQ.pGrade);
    }

    /// <summary>A film and the point of the path at which it begins.</summary>
    [SceneRecord]
    public class CutsceneConfiguration
    {
        public int _WaypointIndex;
        public SceneObject? _CutsceneObject;

        /// <summary>Used without an object.</summary>
        public string _CutsceneURL = "";
    }
}
