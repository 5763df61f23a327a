namespace ZVQMiniGames.Sequence.Tank;

/// <summary>Blows the bubbles into the tank.</summary>
[Needs(typeof(ClipPlayer))]
public class StarFish : ZVBehaviour
{
    public const string STAR_FISH_BLOW_IN = "StarFishBlowIn", STAR_FISH_CHEER = "StarFishCheer", STAR_FISH_BREATH = "StarFishBreath";

    /// <summary>Where the bubbles leave it.</summary>
    public RectTransform _Mouth;

    public void SetState(string clip) => Get<ClipPlayer>()!.Play(clip);

    protected override void Update()
    {
        if (!Get<ClipPlayer>()!.IsPlaying()) SetState(STAR_FISH_BREATH);
    }
}
