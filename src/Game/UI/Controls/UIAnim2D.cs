namespace DEZidaz;

/// <summary>Sprite animation (flip-book) player for a widget. Runs in real time, and restores the original sprite at the end.</summary>
public class UIAnim2D : ZVBehaviour
{
    public Action? OnAnimationComplete;
    public UIAnimInfo[] _Anims;
    public int _StartUpIndex = -1;

    private double mLastTime;
    private float mNextDuration;
    private int mLoopCount;
    private UIWidget? mWidget;

    /// <summary>Raised after each frame of the animation.</summary>
    public event Action<UIAnim2D>? OnUpdate;

    public bool mIsPlaying { get; private set; }
    public UIAnimInfo? pCurrentAnimInfo { get; set; }
    public int pSpriteIndex { get; set; }

    protected override void OnCreate()
    {
        mWidget = Get<UIWidget>();
        if (mWidget != null)
            mWidget.SetAnim2D(this);
        foreach (var anim in _Anims)
            anim.CacheOriginalSprite();
        if (_StartUpIndex >= 0)
            Play(_StartUpIndex);
    }

    public void Play(int animIdx)
    {
        if (animIdx < _Anims.Length)
            Play(animIdx, _Anims[animIdx]._LoopCount);
    }

    public void Play(int idx, int loopCount)
    {
        if (idx < 0 || idx >= _Anims.Length)
            return;
        var anim = _Anims[idx];
        anim.pLoopCount = loopCount;
        pCurrentAnimInfo = anim;
        mIsPlaying = true;
        pSpriteIndex = 0;
        mLoopCount = 0;
        mLastTime = 0;
        if (anim._Length > 0)
            mNextDuration =
                anim._SpriteInfo.Length > 0 ? anim._Length / anim._SpriteInfo.Length : float.PositiveInfinity;
        else if (anim._SpriteInfo.Length > 0)
            mNextDuration = anim._SpriteInfo[0]._Time;
        ShowNext();
        PlayLegacyAnim(anim._ClipName);
    }

    public void Play(string animName)
    {
        if (GetIndex(animName) is >= 0 and var idx)
            Play(idx);
    }

    public void Play(string animName, int loopCount) => Play(GetIndex(animName), loopCount);

    /// <summary>Plays an animation for as long as something lasts. Has to be called in every tick.</summary>
    public void PlayWhile(bool isOn, string animName)
    {
        if (isOn == mIsPlaying)
            return;
        if (isOn)
            Play(animName);
        else
            Stop();
    }

    public int GetIndex(string animName) => Array.FindIndex(_Anims, anim => anim._Name == animName);

    public void Stop()
    {
        mIsPlaying = false;
        if (mWidget == null || pCurrentAnimInfo == null)
            return;
        pCurrentAnimInfo.SetOriginalSprite();
        mWidget.Anim2DAnimEnded(GetIndex(pCurrentAnimInfo._Name));
        OnAnimationComplete?.Invoke();
    }

    public void Stop(string animName)
    {
        if (mIsPlaying && pCurrentAnimInfo?._Name == animName)
            Stop();
    }

    public void PlayLegacyAnim(string clipName)
    {
        if (clipName.Length > 0 && animation != null && animation.Find(clipName) != null)
            animation.Play(clipName);
    }

    protected override void Update()
    {
        if (!mIsPlaying || Clock.Real - mLastTime <= mNextDuration)
            return;
        if (pSpriteIndex >= pCurrentAnimInfo!._SpriteInfo.Length)
        {
            pSpriteIndex = 0;
            if (mLoopCount == pCurrentAnimInfo.pLoopCount)
            {
                Stop();
                return;
            }
            mLoopCount++;
        }
        ShowNext();
    }

    private void ShowNext()
    {
        var anim = pCurrentAnimInfo!;
        if (anim._Image == null || anim._SpriteInfo.Length == 0)
            return;
        var frame = anim._SpriteInfo[pSpriteIndex];
        anim._Image.Sprite = frame._Sprite;
        mLastTime = Clock.Real;
        if (anim._Length <= 0)
            mNextDuration = frame._Time;
        OnUpdate?.Invoke(this);
        pSpriteIndex++;
    }
}
