namespace ZVQMiniGames.Concentration;

/// <summary>A tile on one square of the picture.</summary>
[Needs(typeof(ClipPlayer))]
public class SlotBehavior : ZVBehaviour
{
    /// <summary>It goes, and uncovers its part of the picture.</summary>
    public void Play() => animation!.Play();

    /// <summary>Its clip calls it.</summary>
    public void OnSlotEndAnim(string text) => Owner.Active = false;

    /// <summary>Back for the next picture.</summary>
    public void Reset()
    {
        Owner.Active = true;
        animation!.Show(animation.Default!.Name, 0);
    }
}
