namespace DEZidaz;

using System.Collections;
using DEZidaz.Content;

/// <summary>Menu of the games in a lesson: completed ones can be played again, the next one flashes, and the rest are locked.</summary>
public class UIGamesPerDot : UI
{
    /// <summary>Cheat that unlocks all lessons and games.</summary>
    public static bool UNLOCK_ALL;

    public UIMenu _Menu;
    public UIWidget _LessonIcon;

    /// <summary>Button that repeats what the menu says when it opens, as the lesson's picture does.</summary>
    public UIWidget _BtnListen;

    /// <summary>Picture for lessons that have none.</summary>
    public Texture? _DefaultTexture;

    /// <summary>Voice-over that points out the game that flashes.</summary>
    public AudioSequencer _HighlightedGameVO;

    /// <summary>Scrolls the map; disabled while the menu is open.</summary>
    public ObjectScroller? _MapScroller;

    private SoundClip? mLessonAudioClip;
    private bool mIsDotCompleted;

    static UIGamesPerDot() =>
        Stage.Resetting += () =>
        {
            UNLOCK_ALL = false;
            OnPopUpClose = null;
        };

    /// <summary>Raised when the menu is closed without a choice.</summary>
    public static event Action? OnPopUpClose;

    public void ShowGamesInfo(UserProductMap? lesson)
    {
        if (lesson?.SubGroup is not { Count: > 0 } games)
            return;
        pVisible = true;
        pState = WidgetState.INTERACTIVE;
        mIsDotCompleted = lesson.IsCompleted();
        // In a completed lesson no game jumps.
        Get<Invitation>()!.Enabled = !mIsDotCompleted;
        ShowLesson(lesson);
        _Menu.ClearChildren();
        for (var i = 0; i < games.Count; i++)
            AddGame(games, i);
        if (_MapScroller != null)
            _MapScroller.Enabled = false;
        SetExclusive();
    }

    /// <summary>Plays the voice-over of the lesson, or the invitation to play if it has none.</summary>
    public void PlayIntroVO(UrlItemData data)
    {
        if (data.pRollOverVO == null)
        {
            _HighlightedGameVO.Play(null);
            return;
        }
        mLessonAudioClip = data.pRollOverVO;
        SoundChannel.Play(mLessonAudioClip, Speech.Pool, 0, true, Owner);
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            return;
        _LessonIcon.pTexture = null;
        Forget(_LessonIcon);
        foreach (var item in _Menu.pChildWidgets)
        {
            item.pTexture = null;
            Play(item, "Idle");
            Forget(item);
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == null)
            return;
        if (widget == _BackButton)
        {
            Close();
            if (_MapScroller != null)
                _MapScroller.Enabled = true;
            OnPopUpClose?.Invoke();
        }
        else if (widget == _LessonIcon || widget == _BtnListen)
        {
            if (_LessonIcon.pData is UserWidgetData data)
                PlayIntroVO(data);
        }
        else if (widget.pParentUI == _Menu)
        {
            Launch(_Menu.FindWidgetIndex(widget));
        }
    }

    private void OnSnEvent(SoundEvent inEvent)
    {
        if (
            inEvent.mType == SoundEventType.END
            && !mIsDotCompleted
            && pVisible
            && SoundChannel.ClipCompare(inEvent.mClip, mLessonAudioClip)
        )
            _HighlightedGameVO.Play(null);
    }

    private void ShowLesson(UserProductMap lesson)
    {
        var picture = lesson.GetAttributeValue(UserProductMap.KeyLessonIcon);
        if (picture.Length == 0)
            _LessonIcon.pTexture = _DefaultTexture;
        new UserWidgetData(
            _LessonIcon,
            picture,
            lesson.GetAttributeValue(UserProductMap.KeyLessonVo),
            WidgetState.INTERACTIVE,
            data => StartRoutine(Introduce(data))
        ).LoadResource();
    }

    /// <summary>Coroutine that introduces the lesson after the current voice-over, unless the child has moved on.</summary>
    private IEnumerator Introduce(UrlItemData data)
    {
        while (Speech.pIsSpeaking)
            yield return null;
        if (pVisible && ReferenceEquals(_LessonIcon.pData, data))
            PlayIntroVO(data);
    }

    private void AddGame(List<UserProductMap> games, int index)
    {
        var game = games[index];
        var isCompleted = games[index].IsCompleted();
        var item = (UIMiniGameInfoWidget)_Menu.AddWidget(game.Name ?? "");
        item._CheckBox.pChecked = isCompleted;
        if (item._Text != null)
            item.pText = game.Name ?? "";
        var isOpen = isCompleted || UNLOCK_ALL || index == 0 || games[index - 1].IsCompleted();
        item.pState = isOpen ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (!isCompleted && _Menu.pSelectedWidget == null)
        {
            _Menu.pSelectedWidget = item;
            Play(item, "Flash");
        }
        new UserWidgetData(
            item,
            game.GetAttributeValue(UserProductMap.KeyGameIcon),
            "",
            item.pState,
            null
        ).LoadResource();
    }

    private void Launch(int game)
    {
        if (!Utilities.IsConnectedToWWW())
        {
            ConnectivityMonitor.ForceCheck();
            return;
        }
        Close();
        Map.LoadGame(game);
        pState = WidgetState.NOT_INTERACTIVE;
    }

    private void Close()
    {
        RemoveExclusive();
        pVisible = false;
        SoundChannel.StopPool(Speech.Pool);
    }

    private static void Play(UIWidget item, string trigger)
    {
        if (item.Get<Animator>() is { } animator)
            animator.Trigger(trigger);
    }

    // Pictures that are still loading must not reach a widget that has been reused.
    private static void Forget(UIWidget widget)
    {
        if (widget.pData is UserWidgetData data)
            data._Widget = null;
    }

    /// <summary>Loads a picture and a voice-over of the curriculum for a widget.</summary>
    private sealed class UserWidgetData : UrlItemData
    {
        private readonly Action<UrlItemData>? mLoaded;

        public UserWidgetData(
            UIWidget widget,
            string picture,
            string voice,
            WidgetState state,
            Action<UrlItemData>? loaded
        )
            : base(GetAddress(picture), GetAddress(voice))
        {
            _Widget = widget;
            mWidgetState = state;
            mLoaded = loaded;
            widget.pData = this;
        }

        public override void OnAllDownloaded()
        {
            var widget = _Widget;
            base.OnAllDownloaded();
            if (widget == null)
                return;
            widget._HoverEffects._Clip._AudioClip = null;
            if (pRollOverVO != null && widget.pVisibleInHierarchy)
                mLoaded?.Invoke(this);
        }

        public override void ShowLoadingWidget(bool show)
        {
            if (_Widget != null && _Widget.FindWidget("Loading") is { } gear)
                gear.pVisible = show;
        }

        private static string GetAddress(string url) => url.Length == 0 ? "" : OrvaloContentManager.GetContentURL(url);
    }
}
