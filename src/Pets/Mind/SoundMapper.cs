/*
 * Looks up clips by exact name in _Map, where several entries may share a name; without a match
 * the result is null.
 */
namespace DEZidaz.AI;

/// <summary>Maps sound names to clips for an actor.</summary>
[SceneRecord]
public class SoundMapper
{
    public SoundPair[] _Map = [];

    public SoundClip? GetAudioClip(string inName) => Find(inName).FirstOrDefault();

    public SoundClip? GetRandomAudioClip(string inName)
    {
        var clips = Find(inName).ToArray();
        return clips.Length == 0 ? null : clips[Chance.Range(0, Math.Max(clips.Length - 1, 1))];
    }

    /// <summary>
    /// On mobile, entries without PlayOnMobile are skipped; elsewhere the flag has no effect.
    /// </summary>
    private IEnumerable<SoundClip?> Find(string name) =>
        _Map.Where(pair => pair.Name == name && (pair.PlayOnMobile || !Platform.IsMobile())).Select(pair => pair.Clip);
}
