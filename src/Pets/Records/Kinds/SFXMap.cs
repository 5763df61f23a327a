namespace DEZidaz.Pet;

/// <summary>The sound of a movement: 0 is heard everywhere alike, 1 from where the pet is.</summary>
[SceneRecord]
public class SFXMap
{
    public string _AnimName = "";
    public string _ClipResName = "";
    public SoundClip? _ClipRes;
    public float _SpatialBlend = 1;

    /// <summary>Null while it is still fetched: then it is heard the next time.</summary>
    /// <param name="tellOfFailure">Hears the address of what can't be fetched.</param>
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
