namespace DEZidaz;

/// <summary>Maps the animations of a pet to sound effects.</summary>
public class SFXMapper : ZVBehaviour
{
    public string[] AnimNames =
    [
        "GlassPetting03",
        "BathShakeFur",
        "EatFoodBowl",
        "GlassDownPetBody",
        "GlassDownPetHead",
        "Refuse",
        "Run",
        "Scratch",
        "ShakeHeadChewToy01",
        "TugOWar",
        "walk",
        "WalkSad",
        "ShakeHeadChewToy02",
    ];

    /// <summary>Sound effects, in the order of <see cref="AnimNames"/>.</summary>
    public SoundClip[] SoundFX;

    protected override void Start()
    {
        base.Start();
        if (audio == null)
            Log.Error(Name + ": SFXMapper needs a sound source on its object.");
    }

    public void SetLooping(bool looping)
    {
        if (audio != null)
            audio.Loop = looping;
    }

    /// <summary>Plays the sound effect of an animation, or stops the current one if it has none.</summary>
    public void PlayAnimSFX(string aname, bool looping)
    {
        if (audio == null)
            return;
        var index = Array.IndexOf(AnimNames, aname);
        if (index < 0 || index >= SoundFX.Length || SoundFX[index] == null)
        {
            audio.Stop();
            return;
        }
        audio.Clip = SoundFX[index];
        audio.Loop = looping;
        audio.Play();
    }
}
