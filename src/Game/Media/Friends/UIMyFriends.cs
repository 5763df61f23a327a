namespace MyFriends;

using DEZidaz;

/// <summary>The friends' place: beside the friends themselves it has their books and the films of the journey. Who comes back from a book finds the shelf open.</summary>
public class UIMyFriends : UI
{
    /// <summary>What the introduction of the friends leaves behind: they come first, then the rest of the place.</summary>
    private const string FriendsMet = "FIRST_INRODUCTION_COMPLETE";

    private UIWidget m_BtnCutScenes;
    private UIWidget m_BtnStoryBooks;
    private UI m_UICutscene;
    private UI m_UIStorybook;
    private TutorialManager? m_MyFriendsTutorial;

    /// <summary>Calls to the friends, but not while the child looks at something else.</summary>
    private IdleManager? m_IdleManager;
    private string m_StorybookScene = "RtlStorybookZVQ";
    private List<SceneObject> m_ObjectsToDisable = [];

    /// <summary>Points at what the tour speaks of, step by step.</summary>
    private List<SceneObject> m_Hands = [];

    /// <summary>A tour that isn't due yet keeps nobody from the friends.</summary>
    public bool IsTutorialComplete() =>
        m_MyFriendsTutorial == null || m_MyFriendsTutorial.pIsTutorialPaused || m_MyFriendsTutorial.TutorialComplete();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_UICutscene.pVisible = m_UIStorybook.pVisible = false;
        PointAt(-1);
        if (FUEManager.pInstance != null && !FUEManager.pIsComplete)
        {
            pVisible = false;
        }
        else
        {
            foreach (var thing in m_ObjectsToDisable)
                if (thing != null)
                    thing.Active = false;
            if (ResourceManager.pLastLevel != m_StorybookScene)
                PlayTutorial();
        }
        if (ResourceManager.pLastLevel == m_StorybookScene)
            OnButtonClick(false);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        // What lies over the place has a way back of its own, and the back key asks only one.
        if (_BackButton != null)
            _BackButton.pVisible = newVisible;
        if (newVisible && m_IdleManager != null)
            m_IdleManager.Enabled = true;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            GameUtilities.LoadMainMenu();
        else if (widget == m_BtnCutScenes)
            OnButtonClick(true);
        else if (widget == m_BtnStoryBooks)
            OnButtonClick(false);
    }

    private void OnButtonClick(bool isCutscenes)
    {
        // A child that has chosen a film needs no more explanation.
        if (!IsTutorialComplete())
            m_MyFriendsTutorial!.Exit();
        if (m_IdleManager != null)
            m_IdleManager.Enabled = false;
        m_UICutscene.pVisible = isCutscenes;
        m_UIStorybook.pVisible = !isCutscenes;
    }

    private void PlayTutorial()
    {
        if (
            m_MyFriendsTutorial == null
            || m_MyFriendsTutorial.TutorialComplete()
            || !UserState.pIsReady
            || !UserState.TutorialComplete(FriendsMet)
        )
            return;
        m_MyFriendsTutorial._StepStartedEvent += (step, _) => PointAt(step);
        m_MyFriendsTutorial._WaitEnd += () => PointAt(-1);
        m_MyFriendsTutorial.PlayTutorial();
    }

    private void PointAt(int step)
    {
        for (var i = 0; i < m_Hands.Count; i++)
            if (m_Hands[i] != null)
                m_Hands[i].Active = i == step;
    }
}
