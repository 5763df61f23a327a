namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Who asks floats beside the question, and is glad or surprised about an answer.</summary>
[Needs(typeof(ClipPlayer))]
public class FloatingObject : ZVBehaviour
{
    public const string Correct = "QuizCorrect", InCorrect = "QuizInCorrect";
    private const string Idle = "QuizIdle";
    private const float FlyTime = .6f, Away = 320;

    public Image _Picture;

    private Vector3 mHome;

    protected override void OnCreate()
    {
        base.OnCreate();
        mHome = Transform.LocalPosition;
    }

    protected override void Update()
    {
        if (!animation!.IsPlaying()) PlayAnimation(Idle);
    }

    public void PlayAnimation(string name) => animation!.Play(name);

    /// <summary>The next one flies in as soon as the last one has gone.</summary>
    public IEnumerator Change(Sprite next)
    {
        var above = mHome + new Vector3(0, Away, 0);
        if (Transform.LocalPosition == mHome) Tween.MoveLocalTo(Owner, mHome, above, new TweenParam(FlyTime, EaseType.EaseInQuad));
        yield return Wait.Seconds(FlyTime);
        _Picture.Sprite = next;
        Tween.MoveLocalTo(Owner, above, mHome, new TweenParam(FlyTime, EaseType.EaseOutBack));
    }
}
