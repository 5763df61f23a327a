namespace ZVQMiniGames.Dominoes;

using System.Collections;

/// <summary>Screen of the dominoes game: plays one notice after another, and has the button for drawing a domino.</summary>
public class UIDominoes : UI
{
    public List<NotificationInfo> m_NotificationsInfo;
    public DominoesController m_DominoesController;

    [Usually("#Hud")]
    public UIGameHUD m_UIGameHUD;
    public UIButton m_DrawButton;
    public UIWidget m_NotificationWidget;

    private readonly Queue<NotificationInfo> mWaiting = [];
    private NotificationInfo? mCurrentNotification;

    /// <summary>Raised after the notice that ends the match.</summary>
    public event Action? OnRoundComplete;

    /// <summary>Also locks or unlocks the HUD.</summary>
    public override WidgetState pState
    {
        get => base.pState;
        set => m_UIGameHUD.pState = base.pState = value;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_DominoesController.DoNotify += ShowNotification;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_DrawButton && m_DominoesController.pIsChildsTurn)
            m_DominoesController.DrawDomino();
    }

    /// <summary>Queues a notice. The match waits until it has been heard.</summary>
    public void ShowNotification(string id)
    {
        if (m_NotificationsInfo.Find(notice => notice.m_Id == id) is not { } notice)
            return;
        m_DominoesController.pEffectPlayingCount++;
        mWaiting.Enqueue(notice);
        if (mCurrentNotification == null)
            StartRoutine(ShowNotifications());
    }

    private IEnumerator ShowNotifications()
    {
        while (mWaiting.TryDequeue(out mCurrentNotification))
        {
            // Wait for the words of the domino that was just placed.
            while (Speech.pIsSpeaking)
                yield return null;
            m_NotificationWidget.pText = mCurrentNotification.m_Message;
            m_NotificationWidget.pVisible = !mCurrentNotification.m_OnlyVO;
            if (mCurrentNotification.m_IsExclusive)
                pState = WidgetState.NOT_INTERACTIVE;
            yield return mCurrentNotification.m_AudioSequencer.Play(null) is SoundChannel voice
                ? Speech.End(voice)
                : Wait.Seconds(mCurrentNotification.m_DisplayTime);
            DoWaitEndAction();
        }
    }

    private void DoWaitEndAction()
    {
        m_DominoesController.pEffectPlayingCount--;
        m_NotificationWidget.pVisible = false;
        if (m_DominoesController.pGameState != GameState.End)
            pState = WidgetState.INTERACTIVE;
        else if (mWaiting.Count == 0)
            OnRoundComplete?.Invoke();
    }

    /// <summary>A notice for the child, which is shown, spoken or both.</summary>
    [SceneRecord]
    public class NotificationInfo
    {
        public string m_Id = "";
        public string m_Message = "";
        public AudioSequencer m_AudioSequencer = new() { _PoolName = Speech.Pool };

        /// <summary>Seconds for which a notice without a voice is shown.</summary>
        public float m_DisplayTime = 1;
        public bool m_OnlyVO;

        /// <summary>True if nothing can be touched during the notice.</summary>
        public bool m_IsExclusive = true;
    }
}
