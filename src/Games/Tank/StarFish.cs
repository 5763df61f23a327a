namespace ZVQMiniGames.Sequence.Tank;

/// <summary>Starfish that blows the bubbles into the tank.</summary>
public class StarFish : ZVBehaviour
{
    public const string STAR_FISH_BLOW_IN = "BlowIn";
    public const string STAR_FISH_BLOW_OUT = "BlowOut";
    public const string STAR_FISH_IDLE = "Idle";
    public const string STAR_FISH_CHEER = "Cheer";
    public const string STAR_FISH_BREATH = "Breath";

    public GameManager _GameManager;
    public Animator _Animator;

    /// <summary>Point where the bubbles come out.</summary>
    public RectTransform _Mouth;

    public void SetState(string trigger) => _Animator.Trigger(trigger);

    /// <summary>Called by events at the end of its animation clips.</summary>
    public void OnAnimationComplete(string animation) => _GameManager.OnStarFishAnimationComplete(animation);
}
