namespace ZVQMiniGames.Sequence.Tank;

/// <summary>Blows the bubbles into the tank.</summary>
public class StarFish : ZVBehaviour
{
    public const string STAR_FISH_BLOW_IN = "BlowIn";
    public const string STAR_FISH_BLOW_OUT = "BlowOut";
    public const string STAR_FISH_IDLE = "Idle";
    public const string STAR_FISH_CHEER = "Cheer";
    public const string STAR_FISH_BREATH = "Breath";

    public GameManager _GameManager;
    public Animator _Animator;

    /// <summary>Where the bubbles leave it.</summary>
    public RectTransform _Mouth;

    public void SetState(string trigger) => _Animator.Trigger(trigger);

    /// <summary>Its clips tell when the breath is out.</summary>
    public void OnAnimationComplete(string animation) => _GameManager.OnStarFishAnimationComplete(animation);
}
