namespace ZVQMiniGames.Concentration;

/// <summary>Tile that covers one square of the hidden picture.</summary>
[Needs(typeof(ClipPlayer))]
public class SlotBehavior : ZVBehaviour
{
    /// <summary>Plays the animation that removes the tile.</summary>
    public void Play() => animation!.Play();

    /// <summary>Called by an event at the end of the tile's animation clip.</summary>
    public void OnSlotEndAnim(string text) => Owner.Active = false;

    /// <summary>Puts the tile back for the next picture.</summary>
    public void Reset()
    {
        Owner.Active = true;
        animation!.Show(animation.Default!.Name, 0);
    }
}
