namespace DEZidaz;

using System.Collections;

/// <summary>Triggers of a clip, in chronological order.</summary>
[SceneRecord]
public class SoundTriggerList : IEnumerable<SoundTrigger>
{
    public SoundTrigger[] _TriggerData = [];

    public SoundTriggerList() { }

    public SoundTriggerList(int inSize) => _TriggerData = new SoundTrigger[inSize];

    public SoundTriggerList(SoundTrigger[] inArray) => _TriggerData = inArray;

    public int pLength => _TriggerData?.Length ?? 0;

    public SoundTrigger this[int inIdx]
    {
        get => _TriggerData[inIdx];
        set => _TriggerData[inIdx] = value;
    }

    public IEnumerator<SoundTrigger> GetEnumerator() =>
        ((IEnumerable<SoundTrigger>)(_TriggerData ?? [])).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
