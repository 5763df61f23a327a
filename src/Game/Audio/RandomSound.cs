namespace DEZidaz;

/// <summary>Sound that plays a random clip from a list.</summary>
[SceneRecord]
public class RandomSound : ISound
{
    public SoundSettings _Settings = new();
    public SoundClip?[] _ClipList = [];

    public RandomSound() { }

    public RandomSound(SoundClip?[] clipList, SoundSettings? settings = null)
    {
        _ClipList = clipList;
        _Settings = settings ?? new SoundSettings();
    }

    public SoundChannel? Play(bool inForce = false)
    {
        if (_ClipList.Length == 0)
            return null;
        var clip = _ClipList[Chance.Range(0, _ClipList.Length)];
        return clip == null ? null : SoundChannel.Play(clip, _Settings, inForce);
    }
}
