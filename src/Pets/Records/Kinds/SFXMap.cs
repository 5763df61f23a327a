namespace DEZidaz.Pet;

/// <summary>Sound for an animation clip. A spatial blend of 0 plays it in 2D, 1 at the pet's position.</summary>
[SceneRecord]
public class SFXMap
{
    public string _AnimName = "";
    public string _ClipResName = "";
    public SoundClip? _ClipRes;
    public float _SpatialBlend = 1;

    /// <summary>Returns the clip, or null while it is still loading: it is then played from the next time on.</summary>
    /// <param name="tellOfFailure">Called with the address if loading fails.</param>
    internal SoundClip? Load(Action<string> tellOfFailure)
    {
        if (_ClipRes != null || _ClipResName.Length == 0)
            return _ClipRes.OrNull();
        if (ResourceManager.LoadAssetFromBundle(_ClipResName, typeof(SoundClip)) is SoundClip clip)
            _ClipRes = clip;
        else if (_ClipResName.Split('/') is [var kind, var archive, _])
            ResourceManager.Load(
                $"{kind}/{archive}",
                Loaded<Archive>.Then(found =>
                {
                    if (found == null)
                        tellOfFailure($"{kind}/{archive}");
                }),
                inDontDestroy: true
            );
        return _ClipRes.OrNull();
    }
}
