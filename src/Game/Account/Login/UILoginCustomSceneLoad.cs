/*
 * Opens other scenes from buttons by first logging in the parent's first child. A click goes from
 * OnClick, through the age gate if the button's map requires one, to ProcessSceneLoad, which hands
 * the scene name to the login manager and requests the login. A loading gear covers the wait.
 * Leaving the scene hides it through OnSceneChanged, and a failed login hides it through
 * ChildLoginServiceResponse, which shows the error and returns to the login scene once its dialog
 * is closed.
 */
namespace DEZidaz;

/// <summary>Buttons beside the children that open other scenes, such as the parents' area behind its age gate.</summary>
public class UILoginCustomSceneLoad : LoginPage
{
    private static readonly Color Backdrop = new(0, 0, 0, .5f);

    public List<ButtonToSceneMap> m_ButtonToSceneMappings;

    /// <summary>Logs in the first child, then opens the scene of the button.</summary>
    public void ProcessSceneLoad(ButtonToSceneMap sceneMap)
    {
        // Goes on only if the first child has an id. With children A and B, A is logged in; with a
        // null or empty list nothing happens.
        if (
            LoginManager.pInstance is not { } manager
            || LoginManager.pParentInfo is not { ChildList: [{ UserID: { } child }, ..] } parent
        )
            return;
        FUEManager.pPause = true;
        LogStatus("SCREEN_CHILD_SELECTION", "parent_center_clicked");
        sceneMap.OnSceneLoad.Run();
        UICursorManager.ShowExclusiveLoadingGear(true, Backdrop);
        manager._FirstTimeUserStartLevel = manager.pRequestedLevel = sceneMap.pSceneName;
        // The parent only has a look, so the last player stays preselected.
        var last = LoginManager.pLastChildID;
        manager.LoginChild(parent.ApiToken ?? "", child, LoginManager.pLocale, child, ChildLoginServiceResponse);
        // The key ends in the parent's id, so each parent has a preselected child of their own.
        StoredSettings.Set(LoginManager.LastChildKey + parent.UserID, last);
        Stage.SceneLeft += OnSceneChanged;
    }

    public void OnSceneChanged(string previousScene, string newScene)
    {
        // Unsubscribes itself, so one request hides the gear at one scene change and the static
        // event stops holding this page.
        Stage.SceneLeft -= OnSceneChanged;
        UICursorManager.ShowExclusiveLoadingGear(false);
    }

    public void ChildLoginServiceResponse(LoginServiceResponse serviceResponse)
    {
        // After a successful login the gear stays up, because the scene change is still to come.
        if (serviceResponse._Status)
            return;
        UICursorManager.ShowExclusiveLoadingGear(false);
        ShowMessageDialog(serviceResponse._Message, "", nameof(OnDBClose), Owner);
    }

    public void OnDBClose() => GameUtilities.LoadLoginLevel(false);

    public void OnPrefetchStart() => pState = WidgetState.DISABLED;

    public void OnPrefetchDone() => pState = WidgetState.INTERACTIVE;

    protected override void Start()
    {
        base.Start();
        PrefetchManager.pOnPrefetchingStart += OnPrefetchStart;
        PrefetchManager.pOnPrefetchingDone += OnPrefetchDone;
        // Hides buttons without a scene, which would lead nowhere.
        foreach (var map in m_ButtonToSceneMappings)
            if (map.m_Button != null && map.m_SceneName.Length == 0)
                map.m_Button.pVisible = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        var sceneMap = m_ButtonToSceneMappings.Find(map => map.pButton == widget);
        // Without a child there is nobody to log in, so the click ends here, before an age gate
        // could appear.
        if (sceneMap == null || sceneMap.pSceneName.Length == 0 || LoginManager.pParentInfo?.ChildList is not [_, ..])
            return;
        if (!sceneMap.pAgeGateRequired)
            ProcessSceneLoad(sceneMap);
        else
            UIAgeGate.Init(
                isCorrect =>
                {
                    if (isCorrect)
                        ProcessSceneLoad(sceneMap);
                },
                null
            );
    }

    protected override void OnDestroy()
    {
        // Undoes the subscriptions made in Start. The events are static and would otherwise go on
        // calling a destroyed page.
        PrefetchManager.pOnPrefetchingStart -= OnPrefetchStart;
        PrefetchManager.pOnPrefetchingDone -= OnPrefetchDone;
        base.OnDestroy();
    }

    /// <summary>Button, and the scene that it opens.</summary>
    [SceneRecord]
    public class ButtonToSceneMap
    {
        public UIWidget? m_Button;
        public string m_SceneName = "";
        public bool m_AgeGateRequired;
        public CallList OnSceneLoad = new();

        public UIWidget? pButton => m_Button;
        public string pSceneName => m_SceneName;
        public bool pAgeGateRequired => m_AgeGateRequired;
    }
}
