namespace ZVQMiniGames.TraceMode.Savandra;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Stars for the two levels of a question: each sways while its level is played, and turns to gold when that is complete.
/// </summary>
public partial class UiTraceMode
{
    private const float CoinPause = .25f;
    private const float CoinFlight = .7f;

    public StarSprite _StarSprites = new();

    /// <summary>The stars start as far below their places as this object is high.</summary>
    public SceneObject? _SwirlInRefObject;
    public Template? _CoinCollectParticles;
    public SoundClip? _CoinSFX;

    private UIWidget? mBtnStarLevel1;
    private UIWidget? mBtnStarLevel2;
    private UIWidget? mLblStarLevel1;
    private UIWidget? mLblStarLevel2;

    private bool pHasStars => m_startTraceMode != m_endTraceMode && mBtnStarLevel1 != null && mBtnStarLevel2 != null;

    /// <summary>Shows the stars with the progress of the current question, or hides them.</summary>
    public void ShowStars(bool isShown)
    {
        foreach (var widget in new[] { mBtnStarLevel1, mBtnStarLevel2, mLblStarLevel1, mLblStarLevel2 })
            if (widget != null)
                widget.pVisible = isShown;
        if (!isShown)
            return;
        Paint(mBtnStarLevel1!, TraceMode.Intermediate);
        Paint(mBtnStarLevel2!, TraceMode.Advanced);
    }

    private void FindStars()
    {
        mBtnStarLevel1 = FindWidget("BtnStarLevel1");
        mBtnStarLevel2 = FindWidget("BtnStarLevel2");
        mLblStarLevel1 = FindWidget("StarLabel1");
        mLblStarLevel2 = FindWidget("StarLabel2");
    }

    private void Paint(UIWidget star, TraceMode level)
    {
        var done = mTraceData._NumTraceModesCompleted - (int)level;
        star.pSprite =
            done >= 0 ? _StarSprites._CompletedStar
            : done == -1 ? _StarSprites._InProgressStar
            : _StarSprites._DisabledStar;
        star.pAlpha = done < -1 ? .5f : 1;
        if (star.Get<AnimRotation>() is not { } dance)
            return;
        if (mCurrentTracemode == level && done < 0)
        {
            if (!dance.IsPlaying())
                dance.Play();
            return;
        }
        if (dance.IsPlaying())
            dance.Stop();
        star.Transform.LocalRotation = Quaternion.Identity;
    }

    private void SwirlInStars()
    {
        pState = WidgetState.NOT_INTERACTIVE;
        _StartMarker.pVisible = false;
        var height = _SwirlInRefObject == null ? 0 : _SwirlInRefObject.Transform.Position.Y;
        mCurrentTracemode = TraceMode.None;
        foreach (var star in new[] { mBtnStarLevel1!, mBtnStarLevel2! })
        {
            var swirl = star.Get<SwirlIn>()!;
            // The star may still be moving to its place.
            if (!swirl._IsPlaying)
                swirl._TargetPos = star.pPosition;
            swirl._StartPos = swirl._TargetPos - new Vector3(0, height, 0);
            swirl._Clockwise = star == mBtnStarLevel1;
            star.pPosition = swirl._StartPos;
            star.pVisible = true;
            Paint(star, star == mBtnStarLevel1 ? TraceMode.Intermediate : TraceMode.Advanced);
            swirl.Play();
        }
        var last = mBtnStarLevel2!.Get<SwirlIn>()!;
        last._OnAnimComplete -= OnStarsArrived;
        last._OnAnimComplete += OnStarsArrived;
    }

    private void OnStarsArrived(GUIBehaviourAnim swirl)
    {
        swirl._OnAnimComplete -= OnStarsArrived;
        BeginTrace(m_startTraceMode);
    }

    /// <summary>Coroutine: coins jump out of the stars, one for each level that was played.</summary>
    private IEnumerator ShowerCoins()
    {
        var wait = CoinPause;
        foreach (var level in mTraceData._Last3ModesPlayed)
        {
            yield return Wait.Seconds(wait);
            wait += CoinPause;
            if (_CoinCollectParticles == null || level == TraceMode.Beginner)
                continue;
            var star = level == TraceMode.Intermediate ? mBtnStarLevel1! : mBtnStarLevel2!;
            if (_CoinSFX != null)
                SoundChannel.Play(_CoinSFX, Effects.Pool, false);
            var coin = _CoinCollectParticles.Copy(star.Owner);
            Tween.MoveLocalTo(
                coin,
                Vector3.Zero,
                new Vector3(0, 110, 0),
                new TweenParam(CoinFlight, EaseType.EaseOutBack, _ => Destroy(coin))
            );
        }
        mTraceData._Last3ModesPlayed.Clear();
        mTraceData._Count = 0;
        yield return Wait.Seconds(CoinFlight);
    }
}
