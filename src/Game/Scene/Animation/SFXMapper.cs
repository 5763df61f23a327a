namespace DEZidaz;

/// <summary>Which sound belongs to which animation of a pet.</summary>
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

    /// <summary>In the order of the names.</summary>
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

    /// <summary>An animation without a sound makes silence.</summary>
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
