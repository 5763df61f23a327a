namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>Dragging: the page follows the finger and, when released, falls to the side to which it leans.</summary>
public partial class StoryBookAnimation
{
    /// <summary>Distance in pixels that moves the turn animation by one second.</summary>
    public float _PageSwipeSenstivity = 400;

    /// <summary>Part of a turn after which the page goes on by itself.</summary>
    public float _AutoPageScrollThreshold = .7f;

    /// <summary>Smaller movements, in pixels, are ignored.</summary>
    public float _PageDragDistThreshold = .4f;

    private const int None = -1;

    /// <summary>Seconds at each end of the turn animation that dragging can't reach.</summary>
    private const float Rest = .01f;

    /// <summary>Seconds after which a touch becomes a drag; shorter than usual, as children turn pages fast.</summary>
    private const float SwipeSensitivity = .03f;

    private Page mPageClicked;
    private int mCurrentFingerID = None;
    private bool mIsDragging;
    private bool mIsDragInitialized;
    private float mInitialAnimTime;
    private float mUsualSensitivity;

    /// <summary>Side of the open book.</summary>
    public enum Page
    {
        NONE,
        LEFT,
        RIGHT,
    }

    /// <param name="point">Screen coordinates from the upper left, as touches report them.</param>
    public Page GetTouchedPage(Vector2 point)
    {
        if (!mIsPromptDone || Camera.Main is not { } camera)
            return Page.NONE;
        var box = _Joint1Renderer.WorldBox;
        var left = camera.WorldToScreen(new Vector3(box.Max.X, 0, box.Max.Z));
        var right = camera.WorldToScreen(new Vector3(box.Min.X, 0, box.Min.Z));
        var y = Screen.Height - point.Y;
        if (point.X < left.X || point.X >= right.X || y < left.Y || y >= right.Y)
            return Page.NONE;
        return point.X < (left.X + right.X) / 2 ? Page.LEFT : Page.RIGHT;
    }

    public void OnPageDragStart(Vector2 position, int fingerID)
    {
        if (mIsDragging && mIsDragInitialized || mIsPageAnimating || mIsStoryRead)
            return;
        var page = GetTouchedPage(position);
        if (page == Page.NONE)
            return;
        mPageClicked = page;
        mCurrentFingerID = fingerID;
        mIsDragging = true;
        mIsDragInitialized = false;
    }

    public bool OnPageDragEvent(Vector2 newPosition, Vector2 oldPosition, int fingerID)
    {
        // The finger that came first may only be resting on the page.
        if (fingerID != mCurrentFingerID && mIsDragging)
            OnPageDragStart(oldPosition, fingerID);
        // Positive for a movement to the left, which turns to the next page.
        var distance = oldPosition.X - newPosition.X;
        if (fingerID != mCurrentFingerID || !mIsDragging || MathF.Abs(distance) <= _PageDragDistThreshold)
            return false;
        if (!mIsDragInitialized && !TakeHold(distance > 0))
            return false;
        var turned = TurnedPart;
        if (distance > 0 && turned > _AutoPageScrollThreshold)
            Release(_AnimSpeed);
        else if (distance < 0 && turned < 1 - _AutoPageScrollThreshold)
            Release(-_AnimSpeed);
        else
            TurnPageManually(distance);
        return false;
    }

    public void OnPageDragEnd(Vector2 position, int fingerID)
    {
        if (fingerID != mCurrentFingerID || !mIsDragging)
            return;
        if (mIsDragInitialized)
            Release(TurnedPart >= .5f ? _AnimSpeed : -_AnimSpeed);
        else
        {
            mCurrentFingerID = None;
            mIsDragging = false;
        }
    }

    /// <summary>Ends the drag here, too: while a second finger is on the screen, the drag gesture doesn't report its end.</summary>
    public void OnFingerUp(int fingerID, Vector2 position)
    {
        mLastInputTimer = Clock.Game;
        OnPageDragEnd(position, fingerID);
    }

    /// <summary>
    /// Moves the turn along with the finger, but never quite to an end. The rest has to be played, or the event at the end of the animation
    /// would be missed.
    /// </summary>
    public void TurnPageManually(float distance) =>
        Book.SetTime(
            mAnimName,
            Math.Clamp(Book.GetTime(mAnimName) + distance / _PageSwipeSenstivity, Rest, TurnLength - Rest)
        );

    private void ListenToFingers()
    {
        mUsualSensitivity = TouchManager.Init()._TouchSensitivity;
        TouchManager.SetSensitivity(SwipeSensitivity);
        TouchManager.OnDragStartEvent += OnPageDragStart;
        TouchManager.OnDragEvent += OnPageDragEvent;
        TouchManager.OnDragEndEvent += OnPageDragEnd;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    private void LeaveFingers()
    {
        TouchManager.SetSensitivity(mUsualSensitivity);
        TouchManager.OnDragStartEvent -= OnPageDragStart;
        TouchManager.OnDragEvent -= OnPageDragEvent;
        TouchManager.OnDragEndEvent -= OnPageDragEnd;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    /// <summary>
    /// Starts the turn of the touched page. Returns false if it can't be turned that way: the right page only turns forwards, the left one
    /// only back.
    /// </summary>
    private bool TakeHold(bool turnsOn)
    {
        if (turnsOn != (mPageClicked == Page.RIGHT) || (turnsOn ? mPageNum + 1 >= mPageCount : mPageNum == 0))
        {
            mCurrentFingerID = None;
            mIsDragging = false;
            return false;
        }
        mIsDragInitialized = true;
        mInitialAnimTime = turnsOn ? 0 : 1;
        ResetPageAnimation(mInitialAnimTime);
        InitializePage(isBackward: !turnsOn);
        return true;
    }

    private void Release(float speed)
    {
        PlayTurnSound();
        mCurrentFingerID = None;
        // The page may have fallen back to where it was.
        var end = speed > 0 ? 1 : 0;
        if (end != mInitialAnimTime)
            mPageNum += Math.Sign(speed);
        mReadText = speed > 0 ? mPage2TextBMP : mPage1TextBMP;
        Run(speed);
    }
}
